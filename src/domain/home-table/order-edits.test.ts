import { expect, test } from 'vitest'
import { keepUnlisted } from './order-edits'

test('what an editor could not list keeps its group, and a place in the order', () => {
  const stored = ['later', ['group', 'a', 'laterMember', 'b'], 'c', ['laterGroup', 'd']]
  const listed = new Set(['group', 'a', 'b', 'c'])
  expect(keepUnlisted(['c', ['group', 'b', 'a']], stored, listed)).toEqual([
    'c',
    ['group', 'b', 'a', 'laterMember'],
    'later',
    ['laterGroup', 'd'],
  ])
})
