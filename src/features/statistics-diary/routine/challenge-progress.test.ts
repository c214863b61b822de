/*
 * Checks which title and comment belong to a success rate, mostly at the exact thresholds, where a
 * wrong comparison would show.
 */
import { expect, it } from 'vitest'
import { describeProgress } from './challenge-progress'

it.each([
  [true, 1, 'FINISH_TITLE_2', 'SUCCESS'],
  [true, 0.8, 'FINISH_TITLE_1', 'SUCCESS'],
  [true, 0.2, 'LOW_TITLE_2', 'COMPLETE'],
  [true, 0.1, 'LOW_TITLE_1', 'COMPLETE'],
  [false, 1, 'FINISH_TITLE_2', 'CONTINUE'],
  [false, 0.8, 'TITLE_4', 'CONTINUE'],
  [false, 0.2, 'TITLE_3', 'CONTINUE'],
  [false, 0.1, 'TITLE_2', 'CONTINUE'],
  [false, 0, 'TITLE_1', 'CONTINUE'],
])('if finished is %s, a success rate of %f shows %s', (isFinished, ratio, title, comment) => {
  // `toMatchObject` ignores the other fields, so the emoji and the mascot are not checked.
  expect(describeProgress(isFinished, ratio)).toMatchObject({
    title: `CHALLENGE_ACHIEVE_${title}`,
    comment,
  })
})
