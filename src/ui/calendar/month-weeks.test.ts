import { expect, test } from 'vitest'
import { DayOfTheWeek } from '#/domain/language'
import { getMonthWeeks } from './month-weeks'

test.each([
  {
    name: 'a February that fills four weeks',
    month: [2026, 2],
    start: 'Sunday',
    days: [1, 28],
    weeks: 4,
    others: 0,
  },
  {
    name: 'a long month that begins on the last day of the week',
    month: [2026, 8],
    start: 'Sunday',
    days: [26, 5],
    weeks: 6,
    others: 11,
  },
  {
    name: 'a month that begins on a Sunday, with weeks that begin on Monday',
    month: [2026, 3],
    start: 'Monday',
    days: [23, 5],
    weeks: 6,
    others: 11,
  },
  {
    name: 'a month in which the clocks change',
    month: [2026, 10],
    start: 'Monday',
    days: [28, 1],
    weeks: 5,
    others: 4,
  },
] as const)('the calendar shows $name', ({ month: [year, month], start, days, weeks, others }) => {
  const result = getMonthWeeks(year, month, DayOfTheWeek[start])
  const all = result.flat()
  expect(result.map(week => week.length)).toEqual(Array(weeks).fill(7))
  expect([all.at(0)?.day, all.at(-1)?.day]).toEqual(days)
  expect(all.filter(({ isActive }) => !isActive)).toHaveLength(others)
  expect(all.every(({ date }) => date.getHours() === 0)).toBe(true)
})
