/*
 * Checks that additions and replacements count as new content, while removals do not.
 */
import { expect, it } from 'vitest'
import { hasNewContent, readCondition } from './condition-check'

const recorded = readCondition({ shortMemo: '5', emotions: ['Happy', 'Sad'], longMemo: 'Rain' })

it.each([
  ['no change', {}, false],
  ['another score', { score: 3 }, true],
  ['one more emotion', { emotions: ['Happy', 'Sad', 'Angry'] }, true],
  ['one emotion fewer', { emotions: ['Sad'] }, false],
  ['another memo', { memo: 'Rain and wind' }, true],
  ['no memo', { memo: '' }, false],
])('with %s, there is something new to save: %s', (_, change, isLost) => {
  // Each row changes one field of the recorded condition, so the other two cannot cause the
  // result. Dropping an emotion leaves nothing that the record lacks.
  expect(hasNewContent({ ...recorded, ...change }, recorded)).toBe(isLost)
})

it('a day without a score has the score 0', () => {
  const { score } = readCondition({ shortMemo: '', emotions: [], longMemo: '' })
  expect(score).toBe(0)
})
