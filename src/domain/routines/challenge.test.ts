/*
 * Checks when a challenge counts as finished and which result the completing record earns. The
 * first test uses the real current day, because `isChallengeFinished` takes today as its default.
 * The second uses fixed days in July 2024, so that the weekdays of the schedule are known.
 */
import { expect, it } from 'vitest'
import { addDays, formatDateId, startOfDay } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import { sampleRecord, sampleRoutine, sampleVersion } from '#/domain/testing/samples'
import { localDay } from '#/domain/testing/time-zones'
import { getChallengeResult, isChallengeFinished } from './challenge'
import { RoutineVariant } from './routine-variant'

const { CountChallenge, PeriodChallenge } = RoutineVariant
const { empty, success } = RoutineRecordStatus

it('a period challenge ends when its last day is recorded, a count challenge when it has a last day', () => {
  const today = startOfDay(new Date())
  // The key must have the format in which `isChallengeFinished` looks up today's record.
  const recorded = (status: RoutineRecordStatus) => ({
    [formatDateId(today)]: sampleRecord({ date: today, status }),
  })
  const period = { variant: PeriodChallenge, lastVisibleDate: today }
  expect(isChallengeFinished({ ...period, records: {} })).toBe(false)
  expect(isChallengeFinished({ ...period, records: recorded(empty) })).toBe(false)
  expect(isChallengeFinished({ ...period, records: recorded(success) })).toBe(true)
  // Once the last day is over, no record is needed.
  expect(isChallengeFinished({ ...period, lastVisibleDate: addDays(today, -1), records: {} })).toBe(
    true,
  )
  expect(
    isChallengeFinished({
      variant: CountChallenge,
      lastVisibleDate: addDays(today, 9),
      records: {},
    }),
  ).toBe(true)
  expect(isChallengeFinished({ variant: CountChallenge, lastVisibleDate: null, records: {} })).toBe(
    false,
  )
})

/**
 * July 1, 2024 is a Monday, so Monday, Wednesday and Friday give six days before the finish date:
 * 1, 3, 5, 8, 10 and 12.
 */
const period = { variant: PeriodChallenge, goalCount: 6 }
const count = { variant: CountChallenge, goalCount: 30 }

it.each([
  [period, '2024-07-12', success, 6, 'PERIOD_1'],
  [period, '2024-07-12', success, 5, 'PERIOD_2'],
  [period, '2024-07-12', success, 4, 'PERIOD_3'],
  [period, '2024-07-10', success, 6, null],
  [count, '2024-07-10', success, 30, 'COUNT_1'],
  [count, '2024-07-10', success, 29, null],
  [count, '2024-07-10', success, 31, null],
  [count, '2024-07-10', empty, 30, null],
])(
  '%o recorded on %s as "%s" with %i successes ends as %s',
  (kind, day, status, successCount, result) => {
    const startDate = localDay('2024-07-01')
    const finishDate = localDay('2024-07-15')
    const routine = sampleRoutine({ ...kind, startDate, finishDate })
    const record = sampleRecord({ date: localDay(day), status })
    const version = sampleVersion({ recurrenceDay: ['MO', 'WE', 'FR'] })
    // The finish date itself is excluded, so the search goes back from Sunday the 14th to Friday
    // the 12th, and a record on the 10th gives null. Of 6 days, 5 are 83% and 4 are 67%, on either
    // side of the 80% limit. A count challenge needs the exact goal, so the 31st success gives no
    // second result.
    expect(getChallengeResult(routine, record, version, successCount)).toBe(result)
  },
)
