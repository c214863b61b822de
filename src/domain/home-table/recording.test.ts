/*
 * Runs each kind of routine through both recording rules: how it is marked as done, and whether
 * undoing would lose a value. The memo `7` stands for an entered value.
 */
import { expect, test } from 'vitest'
import { RoutineRecordStatus } from '#/domain/enums'
import { RoutineVariant } from '#/domain/routines/routine-variant'
import { getWayToSuccess, holdsMeasuredValue } from './recording'

const { success, rest, empty } = RoutineRecordStatus
const { Basic, CountChallenge, TimeStamp, Weight, Emotion } = RoutineVariant

// A time stamp is made at once but edited through its memo, and it counts as measured even at rest
// without a memo. A weight at rest counts only with a memo.
test.each([
  [Basic, 'atOnce', 'atOnce', false, false, false],
  [CountChallenge, 'atOnce', 'atOnce', false, false, false],
  [TimeStamp, 'atOnce', 'shortMemo', true, true, true],
  [Weight, 'shortMemo', 'shortMemo', true, false, true],
  [Emotion, 'conditionCheck', 'conditionCheck', true, false, true],
])(
  'the variant "%s" decides how a record is made and undone',
  (routineVariant, open, edited, done, rested, restedWithValue) => {
    const row = (status: RoutineRecordStatus, shortMemo = '') => ({
      routineVariant,
      status,
      shortMemo,
    })
    expect([row(empty), row(success, '7')].map(getWayToSuccess)).toEqual([open, edited])
    expect([row(success, '7'), row(rest), row(rest, '7')].map(holdsMeasuredValue)).toEqual([
      done,
      rested,
      restedWithValue,
    ])
  },
)
