/*
 * Tests which days a version schedules and how the editors read a stored condition back. A table
 * of hand-picked days covers the rules and their edge cases, and a comparison with the rrule
 * package covers generated versions; both run in a group that varies the time zone, because days
 * are local dates. The invalid code and the editor round trip do not depend on the zone and stand
 * outside it.
 */
import { expect, it } from 'vitest'
import { daysBetween, formatDateId } from '#/domain/dates'
import { RecurrenceFrequency } from '#/domain/enums'
import { recurrencesOfAllKinds, toRRule, utcDay } from '#/domain/testing/rrule'
import { sampleVersion } from '#/domain/testing/samples'
import { describeInTimeZones, localDay } from '#/domain/testing/time-zones'
import { isWithinRecurrenceDay } from './recurrence'
import {
  formatRecurrenceCondition,
  initializeMonthlyNumericVariant,
  initializeMonthlyRecurrenceVariant,
  initializeMonthlyWeekDayVariant,
  MonthlyRecurrenceVaraint,
  RECURRENCE_DAY_NUMERIC_VARIANT_LIST,
  RECURRENCE_DAY_WEEK_DAY_VARIANT_LIST,
} from './recurrence-condition'
import type { RecurrenceDay } from './recurrence-day'
import type { RoutineRecordTemplate } from './routine-record-template'

const { Daily, Weekly, Monthly, Yearly } = RecurrenceFrequency

interface Case {
  rule: string
  /**
   * Fields that a case leaves out come from sampleVersion.
   */
  version: Partial<RoutineRecordTemplate>
  /**
   * The day from which intervals are counted. Cases without one set no interval either.
   */
  anchor?: string
  /**
   * Listed in the order of the expected result, as the test filters these days first and the
   * skipped ones after them.
   */
  falls: string[]
  skips: string[]
}

/**
 * With weeks from Sunday, the anchor Monday 6 May 2024 lies in the week of 5 May, so that Sunday
 * counts and 12 May is one week off. Months are numbered from 0, so 2 is March. An interval of 0
 * leaves a remainder of NaN, so nothing but the anchor's own month matches.
 */
const cases: Case[] = [
  {
    rule: 'every second day, also before its start',
    version: { recurrenceFrequency: Daily, recurrenceInterval: 2 },
    anchor: '2024-05-01',
    falls: ['2024-05-01', '2024-05-03', '2024-04-29'],
    skips: ['2024-05-02', '2024-04-30'],
  },
  {
    rule: 'every second day across a missing midnight',
    version: { recurrenceFrequency: Daily, recurrenceInterval: 2 },
    anchor: '2018-11-03',
    falls: ['2018-11-05', '2018-11-07'],
    skips: ['2018-11-04', '2018-11-06'],
  },
  {
    rule: 'every second week, with weeks that start on Sunday',
    version: {
      recurrenceFrequency: Weekly,
      recurrenceInterval: 2,
      recurrenceDay: ['MO', 'SU'],
    },
    anchor: '2024-05-06',
    falls: ['2024-05-05', '2024-05-20', '2024-04-22'],
    skips: ['2024-05-12', '2024-05-13', '2024-05-07'],
  },
  {
    rule: 'every second week over the turn of the year',
    version: { recurrenceFrequency: Weekly, recurrenceInterval: 2, recurrenceDay: ['WE'] },
    anchor: '2024-12-25',
    falls: ['2025-01-08'],
    skips: ['2025-01-01'],
  },
  {
    rule: 'the 31st, which short months do not have',
    version: { recurrenceFrequency: Monthly, recurrenceMonthDay: [31] },
    falls: ['2024-05-31'],
    skips: ['2024-04-30', '2024-05-01'],
  },
  {
    rule: 'the last day of the month',
    version: { recurrenceFrequency: Monthly, recurrenceMonthDay: [-1] },
    falls: ['2024-02-29', '2023-02-28', '2024-04-30'],
    skips: ['2024-02-28', '2024-04-29'],
  },
  {
    rule: 'the first Sunday, fifth Friday and last Saturday',
    version: { recurrenceFrequency: Monthly, recurrenceDay: ['1SU', '5FR', '-1SA'] },
    falls: ['2024-05-05', '2024-05-31', '2024-05-25', '2024-06-29'],
    skips: ['2024-05-12', '2024-06-28', '2024-05-18'],
  },
  {
    rule: 'a plain weekday, which never matches in a monthly rule',
    version: { recurrenceFrequency: Monthly, recurrenceDay: ['MO'] },
    falls: [],
    skips: ['2024-05-06', '2024-05-27'],
  },
  {
    rule: 'every day of March, every fourth year',
    version: {
      recurrenceFrequency: Yearly,
      recurrenceInterval: 4,
      recurrenceMonth: [2],
      recurrenceDay: [],
    },
    anchor: '2024-02-29',
    falls: ['2024-03-01', '2028-03-31', '2020-03-15'],
    skips: ['2024-02-29', '2025-03-01'],
  },
  {
    rule: 'only the first month if there is no interval',
    version: {
      recurrenceFrequency: Monthly,
      recurrenceInterval: 0,
      recurrenceMonthDay: [5],
    },
    anchor: '2024-05-01',
    falls: ['2024-05-05'],
    skips: ['2024-06-05'],
  },
]

describeInTimeZones('A recurrence', () => {
  it.each(cases)('$rule', ({ version, anchor = '1970-01-01', falls, skips }) => {
    const targetTemplate = sampleVersion({
      ...version,
      recurrenceStartedAt: localDay(anchor),
    })
    const scheduled = [...falls, ...skips].filter(day =>
      isWithinRecurrenceDay({ date: localDay(day), targetTemplate }),
    )
    // A day wrongly scheduled shows up as extra here and a day wrongly skipped as missing, so one
    // assertion covers both lists.
    expect(scheduled).toEqual(falls)
  })

  it('falls on the same days as in the rrule package', () => {
    // Fifteen months that include 29 February 2024 and a turn of the year, all after the anchor.
    const [first, last] = [localDay('2024-01-01'), localDay('2025-03-31')]
    const versions = recurrencesOfAllKinds(
      sampleVersion({ recurrenceStartedAt: localDay('2023-02-15') }),
      36,
    )
    for (const version of versions) {
      const ours = daysBetween(first, last).filter(date =>
        isWithinRecurrenceDay({ date, targetTemplate: version }),
      )
      // The last argument includes both ends, as daysBetween does on our side.
      const theirs = toRRule(version).between(utcDay(first), utcDay(last), true)
      // Our days are local dates and theirs are UTC days, so they are compared as date texts.
      expect(ours.map(formatDateId)).toEqual(theirs.map(day => day.toISOString().slice(0, 10)))
    }
  })
})

it('an invalid weekday code throws an error', () => {
  const targetTemplate = sampleVersion({
    recurrenceFrequency: Monthly,
    recurrenceDay: ['1XX' as RecurrenceDay],
  })
  // The codes are parsed before the date is looked at, so today's date does as well as another.
  expect(() => isWithinRecurrenceDay({ date: new Date(), targetTemplate })).toThrow(
    '존재하지 않는 반복주기 입니다.',
  )
})

it('the editor opens with the stored condition', () => {
  for (const position of RECURRENCE_DAY_NUMERIC_VARIANT_LIST)
    for (const choice of RECURRENCE_DAY_WEEK_DAY_VARIANT_LIST) {
      const stored = formatRecurrenceCondition(position, choice)
      // The third DAY is stored as month day 3, just like a pick in the month-day editor, so it
      // opens there and the wheels are not read back.
      if (choice === 'DAY' && position !== -1) {
        expect(initializeMonthlyRecurrenceVariant(stored)).toBe(MonthlyRecurrenceVaraint.MonthDay)
        continue
      }
      expect(initializeMonthlyRecurrenceVariant(stored)).toBe(
        MonthlyRecurrenceVaraint.RecurrenceDay,
      )
      expect(initializeMonthlyNumericVariant(stored)).toBe(position)
      expect(initializeMonthlyWeekDayVariant(stored)).toBe(choice)
    }
})
