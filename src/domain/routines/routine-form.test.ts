/*
 * Tests the helpers of the routine form: the earliest and initial start date, the length and
 * finish date of a challenge, the emoji in a title, and the clock time that an occasion text
 * names. Dates lie in March 2027 and are built in local time.
 */
import { describe, expect, it } from 'vitest'
import { RecurrenceFrequency } from '#/domain/enums'
import { sampleVersion } from '#/domain/testing/samples'
import {
  countChallengeDays,
  getFinishDate,
  getRoutineInitialStartDate,
  getRoutineMinimumDate,
  isNameless,
  readClockTime,
  replaceIconInTitle,
} from './routine-form'
import { RoutineVariant } from './routine-variant'

const march = (day: number, hour = 0) => new Date(2027, 2, day, hour)

describe('the first day of a new routine', () => {
  // Mid-afternoon, while the expected dates are midnights, so a result has to drop the time.
  const now = march(10, 15)
  const noRest = { restStartDate: null, restFinishDate: null }
  it.each([
    ['nobody is signed in', null, march(10)],
    ['the person started today at noon', { startedAt: march(10, 12), ...noRest }, march(10)],
    ['the person starts next week', { startedAt: march(15), ...noRest }, march(15)],
    [
      'during a rest',
      { startedAt: march(1), restStartDate: march(8), restFinishDate: march(20) },
      march(21),
    ],
    [
      'before a rest',
      { startedAt: march(1), restStartDate: march(11), restFinishDate: march(20) },
      march(10),
    ],
    [
      'after a rest',
      { startedAt: march(1), restStartDate: march(2), restFinishDate: march(4) },
      march(10),
    ],
  ])('%s', (_, profile, expected) => {
    expect(getRoutineMinimumDate(profile, now)).toEqual(expected)
    // A selected day before the earliest one is raised to it; 28 March lies after all of them and
    // is kept.
    expect(getRoutineInitialStartDate(profile, march(9), now)).toEqual(expected)
    expect(getRoutineInitialStartDate(profile, march(28), now)).toEqual(march(28))
  })
})

it('a challenge counts the days on which it is due and finishes the day after its last day', () => {
  const mondaysAndWednesdays = sampleVersion({ recurrenceDay: ['MO', 'WE'] })
  const everyThirdDay = sampleVersion({
    recurrenceFrequency: RecurrenceFrequency.Daily,
    recurrenceInterval: 3,
    recurrenceDay: [],
    recurrenceStartedAt: march(1),
  })
  // 1 March 2027 is a Monday. Both ends count: days 1, 3 and 8 give 3, as do days 1, 4 and 7 of
  // the other rule.
  expect(countChallengeDays(march(1), march(8), mondaysAndWednesdays)).toBe(3)
  expect(countChallengeDays(march(1), march(8), everyThirdDay)).toBe(3)
  expect(getFinishDate(march(8), RoutineVariant.PeriodChallenge)).toEqual(march(9))
  expect(getFinishDate(march(8), RoutineVariant.Basic)).toEqual(march(8))
})

it.each([
  ['', '✅', '💧 '],
  ['✅ Water', '✅', '💧 Water'],
  ['Water', '✅', '💧 Water'],
  ['💧 Water', '💧', '💧 Water'],
])('a new emoji is put at the start of the title %j', (title, previous, expected) => {
  expect(replaceIconInTitle(title, previous, '💧')).toBe(expected)
})

it('a title needs more than blanks and an emoji', () => {
  expect(['', ' ', '✅ ', '💧', '👨‍👩‍👧 🇰🇷'].every(isNameless)).toBe(true)
  // A digit also has Unicode's emoji property, so '5' guards against a test by that property
  // alone.
  expect(['✅ Water', '💧 물', '5'].some(isNameless)).toBe(false)
})

// Twelve becomes 0 in the morning half and stays 12 in the afternoon half, but 晚上 12:00 is
// midnight. An hour above 12 beside a half of the day names no time.
it.each([
  ['오전 12:05', '00:05'],
  ['오전 07:30', '07:30'],
  ['오후 12:30', '12:30'],
  ['오후 7:30', '19:30'],
  ['오후 13:00', null],
  ['7:30 pm', '19:30'],
  ['12:15 AM', '00:15'],
  ['晚上 12:00', '00:00'],
  ['25:00', null],
  ['출근길', null],
  ['from 7:30', null],
])('the occasion %j names the time %j', (occasion, expected) => {
  expect(readClockTime(occasion)).toBe(expected)
})
