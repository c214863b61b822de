/*
 * Checks the wording of dates and weekdays in several languages, along with the order of the
 * weekday list and the reading of recurrence days and ISO strings. The expected texts are written
 * out in full, so a change in spelling, spacing or capital letters fails.
 */
import { expect, test } from 'vitest'
import { DayOfTheWeek, Language } from '#/domain/language'
import {
  formatLocaleDateString,
  formatRecurrenceDayToLongString,
  formatRecurrenceDayToShortString,
  getDayOfWeek,
  getWeekFormattedDayOfTheWeek,
} from './date-formats'

/**
 * Months count from 0, so this is May 6, at midnight in the local time zone.
 */
const monday = new Date(2024, 4, 6)

test.each([
  ['dateStyle_full', Language.EN, 'Monday, May 6, 2024'],
  ['dateStyle_long', Language.KO, '2024년 5월 6일'],
  ['dateStyle_long', Language.FR, '6 mai 2024'],
  ['dateStyle_full', Language.PT, 'segunda-feira, 6 de maio de 2024'],
  ['dateStyle_short', Language.EN, '5/6/2024'],
  ['numeric_year_short_month', Language.VI, 'tháng 5 năm 2024'],
  ['weekday_short', Language.VI, 'T2'],
  ['weekday_short', Language.TH, 'จ'],
  ['weekday_long', Language.ZH_Hant, '星期一'],
  ['weekday_long', Language.NB, 'mandag'],
] as const)('%s in %s', (style, language, text) => {
  expect(formatLocaleDateString(monday, style, language)).toBe(text)
})

test('only the first of a month is an ordinal number in French', () => {
  const write = (day: number, style: 'dateStyle_full' | 'month_long_day_numeric') =>
    formatLocaleDateString(new Date(2026, 0, day), style, Language.FR)
  // The weekday is part of the full style, so the ordinal has to be right in the middle of the
  // text too.
  expect(write(1, 'dateStyle_full')).toBe('jeudi 1er janvier 2026')
  // 11 and 21 also end in 1, but stay plain numbers.
  expect([1, 11, 21].map(day => write(day, 'month_long_day_numeric'))).toEqual([
    '1er janvier',
    '11 janvier',
    '21 janvier',
  ])
})

test('the list of weekdays starts with the first day of the week', () => {
  const english = (start?: DayOfTheWeek) => getWeekFormattedDayOfTheWeek(start, Language.EN).join()
  expect(english()).toBe('Mon,Tue,Wed,Thu,Fri,Sat,Sun')
  expect(english(DayOfTheWeek.Sunday)).toBe('Sun,Mon,Tue,Wed,Thu,Fri,Sat')
  // A start on Thursday gives the same list as a start on Sunday.
  expect(english(DayOfTheWeek.Thursday)).toBe('Sun,Mon,Tue,Wed,Thu,Fri,Sat')
  expect(getWeekFormattedDayOfTheWeek(DayOfTheWeek.Monday, Language.FR)[0]).toBe('Lun.')
})

test('weekday names follow the language, and a weekday of the month counts as Monday', () => {
  expect(formatRecurrenceDayToShortString('SU', Language.EN)).toBe('Sun')
  expect(formatRecurrenceDayToLongString('SA', Language.KO)).toBe('토요일')
  expect(formatRecurrenceDayToLongString('2TU', Language.EN)).toBe('Monday')
})

test('an ISO date gives the weekday of the local day', () => {
  // JavaScript reads a bare date as midnight UTC, which is still Sunday west of Greenwich. The
  // expected Monday therefore needs the date to be taken as a local day.
  expect(getDayOfWeek('2024-05-06', Language.EN)).toBe('Mon')
  // East of Greenwich this string names May 5, since local midnight is still the evening before in
  // UTC. The result must be Monday all the same.
  expect(getDayOfWeek(monday.toISOString(), Language.KO)).toBe('월')
  expect(getDayOfWeek('not a date', Language.EN)).toBe('')
})
