/*
 * Tests how a schedule, a stored record, the routine's dates and the owner's dates together give
 * one record for a day. The table checks a single day per case, with its status and whether the
 * calculation renewed the record. The week test checks which version supplies the title, and the
 * last test that failing routines do not stop the others. The shared list of recent errors is
 * emptied before each test so that its length can be checked.
 */
import { beforeEach, expect, it } from 'vitest'
import { formatDateId } from '#/domain/dates'
import { RecurrenceFrequency, RoutineRecordStatus } from '#/domain/enums'
import { sampleRecord, sampleRoutine, sampleVersion } from '#/domain/testing/samples'
import { describeInTimeZones, localDay } from '#/domain/testing/time-zones'
import { recentErrors } from '#/platform/diagnostics'
import type { RecurrenceDay } from './recurrence-day'
import { calculateRecordsOfRoutines, calculateRoutineRecords } from './routine-days'
import type { RoutineRecord } from './routine-record'

const { disabled, empty, inactive, rest, skip, success, vacation } = RoutineRecordStatus

interface Case {
  day: string
  /** `MONDAY` by default. */
  date?: string
  /**
   * 1 January 2024 if left out, so the routine is already running.
   */
  startDate?: string
  finishDate?: string
  vacationStartDate?: string
  /**
   * The test adds 5e7 ms, nearly 14 hours, so the calculation must reduce it to the start of the
   * day: compared as it is, Monday's midnight would come before it and be disabled.
   */
  startedAt?: string
  restFrom?: string
  restTo?: string
  stored?: RoutineRecordStatus
  memo?: string
  expected: RoutineRecordStatus
  /** Whether the result overrides the stored record and any row on the screen. */
  isNew?: boolean
}

const MONDAY = '2024-05-06'
const TUESDAY = '2024-05-07'
/**
 * The rest includes its last day, so Monday is still a day of rest.
 */
const resting = { restFrom: '2024-05-01', restTo: MONDAY }

/**
 * The schedule is Mondays. A day before the routine's start is disabled but keeps the zero time,
 * while a day before the person began is overruled and gets the current time. In a rest, a stored
 * success becomes inactive, but a stored vacation does not count as rested and goes on to the rule
 * that turns vacations into disabled days.
 */
const cases: Case[] = [
  { day: 'a scheduled day', expected: empty },
  { day: 'a day off', date: TUESDAY, expected: disabled },
  { day: 'a day before the start', startDate: TUESDAY, expected: disabled },
  { day: 'the first day', startDate: MONDAY, expected: empty },
  {
    day: 'a success after the finish',
    finishDate: MONDAY,
    stored: success,
    expected: disabled,
    isNew: true,
  },
  {
    day: 'the last day before the finish',
    finishDate: TUESDAY,
    stored: success,
    expected: success,
  },
  { day: 'a day before the person began', startedAt: TUESDAY, expected: disabled, isNew: true },
  { day: 'the day on which the person began', startedAt: MONDAY, expected: empty },
  { day: 'a pause', vacationStartDate: MONDAY, expected: disabled },
  { day: 'a success in a pause', vacationStartDate: MONDAY, stored: success, expected: success },
  { day: 'a rest', ...resting, expected: inactive, isNew: true },
  { day: 'a day off in a rest', date: '2024-05-04', ...resting, expected: disabled },
  { day: 'a success in a rest', ...resting, stored: success, expected: inactive, isNew: true },
  { day: 'a vacation in a rest', ...resting, stored: vacation, expected: disabled, isNew: true },
  { day: 'the day after a rest', restFrom: '2024-05-01', restTo: '2024-05-05', expected: empty },
  { day: 'a disabled day now scheduled', stored: disabled, expected: empty, isNew: true },
  {
    day: 'an empty day no longer scheduled',
    date: TUESDAY,
    stored: empty,
    expected: disabled,
    isNew: true,
  },
  { day: 'a skip on a day off', date: TUESDAY, stored: skip, expected: skip },
  { day: 'a rest taken on a day off', date: TUESDAY, stored: rest, expected: rest },
  { day: 'a memo on a day off', date: TUESDAY, stored: empty, memo: '3', expected: empty },
]

const optionalDay = (text: string | undefined) => (text ? localDay(text) : null)

beforeEach(() => {
  // Cleared in place, as an imported binding cannot be assigned a new array.
  recentErrors.length = 0
})

describeInTimeZones('The record of', () => {
  it.each(cases)('$day is "$expected"', testCase => {
    const date = localDay(testCase.date ?? MONDAY)
    // Taken before the calculation, so a time set by it should not be earlier.
    const before = new Date()
    // A fixed past time, which tells an untouched record from a renewed one.
    const storedAt = new Date(2024, 4, 6, 12)
    const records = testCase.stored
      ? [
          sampleRecord({
            date,
            status: testCase.stored,
            shortMemo: testCase.memo ?? '',
            updatedAt: storedAt,
          }),
        ]
      : []
    // One day in gives one record out. The user's uid has to match the sample routine's owner, as
    // days of rest apply to the owner's own routines alone.
    const [record] = calculateRoutineRecords({
      start: date,
      end: date,
      records,
      templates: [sampleVersion({ recurrenceDay: ['MO'] })],
      routine: sampleRoutine({
        startDate: optionalDay(testCase.startDate ?? '2024-01-01'),
        finishDate: optionalDay(testCase.finishDate),
        vacationStartDate: optionalDay(testCase.vacationStartDate),
      }),
      user: {
        userUid: 'kim',
        startedAt: testCase.startedAt
          ? new Date(localDay(testCase.startedAt).getTime() + 5e7)
          : null,
        restStartDate: optionalDay(testCase.restFrom),
        restFinishDate: optionalDay(testCase.restTo),
      },
    })
    expect(record.status).toBe(testCase.expected)
    if (testCase.isNew) expect(record.updatedAt.getTime()).toBeGreaterThanOrEqual(before.getTime())
    else expect(record.updatedAt).toEqual(testCase.stored ? storedAt : new Date(0))
  })

  it('each day of a week has the title in effect, even across a missing midnight', () => {
    const week = calculateRoutineRecords({
      start: localDay('2018-10-31'),
      end: localDay('2018-11-06'),
      routine: sampleRoutine(),
      records: [sampleRecord({ date: localDay('2018-11-04'), status: success })],
      templates: [
        sampleVersion({ title: 'Old' }),
        sampleVersion({ title: 'New', validAfter: localDay('2018-11-05') }),
      ],
      user: { userUid: 'kim', startedAt: null, restStartDate: null, restFinishDate: null },
    })
    const show = ({ id, date, title, status }: RoutineRecord) =>
      `${id} ${formatDateId(date)} ${title} ${status}`
    // The stored day keeps its own title from the sample record. The new version holds from 5
    // November itself, and the days built with a null id still show their date as id.
    expect(week.map(show)).toEqual([
      '2018-10-31 2018-10-31 Old empty',
      '2018-11-01 2018-11-01 Old empty',
      '2018-11-02 2018-11-02 Old empty',
      '2018-11-03 2018-11-03 Old empty',
      '2018-11-04 2018-11-04 Drink water success',
      '2018-11-05 2018-11-05 New empty',
      '2018-11-06 2018-11-06 New empty',
    ])
  })
})

it('a routine that cannot be computed is reported and left out', () => {
  const ids = ['sound', 'without a version in effect', 'with a damaged recurrence']
  // The second routine has no version before June and the third has a code that cannot be parsed;
  // both throw while their days are computed. The sample routine has to start by Tuesday, since a
  // later one would be skipped without a report.
  const result = calculateRecordsOfRoutines({
    start: localDay(MONDAY),
    end: localDay(TUESDAY),
    routines: ids.map(id => sampleRoutine({ id })),
    records: [sampleRecord({ routineId: ids[0], date: localDay(MONDAY), status: success })],
    templatesById: {
      [ids[0]]: [sampleVersion()],
      [ids[1]]: [sampleVersion({ validAfter: localDay('2024-06-01') })],
      [ids[2]]: [
        sampleVersion({
          recurrenceFrequency: RecurrenceFrequency.Monthly,
          recurrenceDay: ['1XX' as RecurrenceDay],
        }),
      ],
    },
    user: { userUid: 'kim', startedAt: null, restStartDate: null, restFinishDate: null },
  })
  expect(Object.keys(result)).toEqual([ids[0]])
  expect(result[ids[0]].map(record => record.status)).toEqual([success, empty])
  expect(recentErrors).toHaveLength(2)
})
