import { afterAll, describe, expect, it } from 'vitest'
import {
  addDays,
  dangerouslyStartOfDayLocal,
  dangerouslyStartOfDayUTC,
  dayNumber,
  daysBetween,
  deserializeDay,
  firstDay,
  formatDateId,
  getDayCountWithStartedAt,
  getDifference,
  getHomeWeekStartDate,
  isAfterThisWeek,
  validateDateStringFormat,
} from './dates'
import { DayOfTheWeek } from './language'
import { describeInTimeZones, localDay, moveTo } from './testing/time-zones'

/** Includes days on which midnight is missing or occurs twice in some of the time zones. */
const days = [
  '1970-01-01',
  '2018-02-17',
  '2018-02-18',
  '2018-11-04',
  '2023-12-31',
  '2024-01-01',
  '2024-02-29',
  '2024-03-10',
  '2024-11-03',
]

describeInTimeZones('A calendar day', () => {
  it.each(days)('%s is the same day in memory, document and cache', text => {
    const day = localDay(text)
    const stored = dangerouslyStartOfDayUTC(day)
    expect(formatDateId(day)).toBe(text)
    expect(stored.toISOString()).toBe(`${text}T00:00:00.000Z`)
    expect(dangerouslyStartOfDayLocal(stored)).toEqual(day)
    expect(deserializeDay(day.getTime())).toEqual(day)
  })

  it('follows the previous day, even across clock changes', () => {
    const year = daysBetween(localDay('2018-01-01'), localDay('2018-12-31'))
    expect(year).toHaveLength(365)
    for (const [index, day] of year.entries()) {
      expect(day).toEqual(localDay(formatDateId(day)))
      expect(dayNumber(day)).toBe(dayNumber(year[0]) + index)
      expect(addDays(day, 1)).toEqual(year[index + 1] ?? localDay('2019-01-01'))
    }
  })

  it('is counted from the start date and has a name in analytics', () => {
    const lateEvening = new Date(2024, 4, 10, 23, 59)
    const dayCounts = ['2024-05-10', '2024-05-09', '2024-05-12'].map(start =>
      getDayCountWithStartedAt(localDay(start), lateEvening),
    )
    expect(dayCounts).toEqual([1, 2, 0])
    const names = ['2024-05-10', '2024-05-09', '2024-05-08', '2024-05-11'].map(day =>
      getDifference(localDay(day), lateEvening),
    )
    expect(names).toEqual(['오늘', '어제', '그 외 날짜', '그 외 날짜'])
  })

  it('is in the week that starts on the chosen weekday', () => {
    const sunday = new Date(2024, 4, 12, 15)
    expect(getHomeWeekStartDate(DayOfTheWeek.Sunday, sunday)).toEqual(localDay('2024-05-12'))
    expect(getHomeWeekStartDate(DayOfTheWeek.Monday, sunday)).toEqual(localDay('2024-05-06'))
  })

  it('is after this week if it is in the next week or later', () => {
    const [wednesday, weekStartsOn] = [new Date(2024, 4, 8, 15), DayOfTheWeek.Monday]
    const isLater = (day: string) => isAfterThisWeek(localDay(day), { weekStartsOn }, wednesday)
    expect(['2024-05-12', '2024-05-13'].map(isLater)).toEqual([false, true])
  })
})

describe('A cached day after a flight', () => {
  const home = process.env.TZ
  afterAll(() => moveTo(home))

  it.each([
    ['Asia/Seoul', 'Asia/Taipei'],
    ['Asia/Seoul', 'America/New_York'],
    ['America/New_York', 'Asia/Seoul'],
    ['Pacific/Auckland', 'Europe/London'],
    ['Pacific/Honolulu', 'Pacific/Auckland'],
    ['America/Sao_Paulo', 'UTC'],
  ])('from %s to %s is still the same day', (from, to) => {
    for (const text of days) {
      moveTo(from)
      const cached = localDay(text).getTime()
      moveTo(to)
      expect(deserializeDay(cached)).toEqual(localDay(text))
    }
    expect(formatDateId(firstDay())).toBe('1970-01-01')
  })
})

it('a date has a four-digit year, a two-digit month and a two-digit day', () => {
  expect(['2024-02-31', '2024/01.05'].every(validateDateStringFormat)).toBe(true)
  expect(['2024-2-3', '1899-01-01', '2024-13-01'].some(validateDateStringFormat)).toBe(false)
})
