import { isValid } from 'date-fns/isValid'
import { parseISO } from 'date-fns/parseISO'
import { type DayOfTheWeek, formatDayOfTheWeek } from './language'

/**
 * All conversions of calendar days. In memory, a day is its local midnight. In documents, it is UTC
 * midnight of the same date. In the cache, it is the local midnight in epoch milliseconds. No other
 * code converts days, and nothing counts a day as 24 hours.
 *
 * Where daylight saving time starts at midnight, the day's "midnight" is its first moment, 01:00.
 */
const DAY_MILLISECONDS = 86_400_000
const HOUR_MILLISECONDS = 3_600_000

const pad = (value: number, length = 2): string => String(value).padStart(length, '0')

/** The local calendar date as `yyyy-MM-dd`, which is the id of every per-day document. */
export const formatDateId = (day: Date): string =>
  `${pad(day.getFullYear(), 4)}-${pad(day.getMonth() + 1)}-${pad(day.getDate())}`

export const parseDateId = (id: string): Date => {
  const [year, month, day] = id.split('-').map(Number)
  return new Date(year!, month! - 1, day)
}

/** Keeps the time of day. Returns the moment itself if it is already on that day. */
export function moveToDay(moment: Date, id: string): Date {
  if (formatDateId(moment) === id) return moment
  const day = parseDateId(id)
  const time = [moment.getHours(), moment.getMinutes(), moment.getSeconds()] as const
  return new Date(day.getFullYear(), day.getMonth(), day.getDate(), ...time)
}

/** A time of day as "HH:mm". */
export const formatClockTime = (hours: number, minutes: number): string =>
  `${pad(hours)}:${pad(minutes)}`

export const getTimeZone = (): string => Intl.DateTimeFormat().resolvedOptions().timeZone

/** Midnight of the day that is `count` days later, or earlier if negative. */
export const addDays = (date: Date, count: number): Date =>
  new Date(date.getFullYear(), date.getMonth(), date.getDate() + count)

export const startOfDay = (date: Date): Date => addDays(date, 0)

/** Consecutive numbers for local calendar days. 1 January 1970 is 0. */
export const dayNumber = (date: Date): number =>
  Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()) / DAY_MILLISECONDS

/** Both days are included. */
export const daysBetween = (first: Date, last: Date): Date[] =>
  Array.from({ length: Math.max(0, dayNumber(last) - dayNumber(first) + 1) }, (_, index) =>
    addDays(first, index),
  )

const isUTCMidnight = (date: Date): boolean => date.getTime() % DAY_MILLISECONDS === 0

/** A day as documents store it. A date at UTC midnight has already been converted. */
export const dangerouslyStartOfDayUTC = (date: Date): Date =>
  isUTCMidnight(date)
    ? date
    : new Date(Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()))

/** Converts a document's day to local midnight. */
export const dangerouslyStartOfDayLocal = (date: Date): Date =>
  new Date(date.getUTCFullYear(), date.getUTCMonth(), date.getUTCDate())

/** The first version of each item is valid from this day, 1 January 1970 in every time zone. */
export const firstDay = (): Date => dangerouslyStartOfDayLocal(new Date(0))

export const serializeDate = (date: Date): number => date.getTime()
export const deserializeDate = (milliseconds: number): Date => new Date(milliseconds)

/**
 * Reads a cached day, even if the device's time zone has changed since. A moment that is not
 * midnight here was midnight elsewhere, and its distance from UTC midnight reveals the date. This
 * works in all populated time zones, from Hawaii (-10) to Tonga and New Zealand (+13:45).
 */
export function deserializeDay(milliseconds: number): Date {
  const cached = deserializeDate(milliseconds)
  if (startOfDay(cached).getTime() === milliseconds) return cached
  return dangerouslyStartOfDayLocal(new Date(milliseconds + 13.75 * HOUR_MILLISECONDS))
}

/** Matches dates such as `2024-03-05`, also with spaces, slashes or dots instead of hyphens. */
export const validateDateStringFormat = (text: string): boolean =>
  /^(19|20)\d\d[- /.](0[1-9]|1[0-2])[- /.](0[1-9]|[12]\d|3[01])$/.test(text)

export const isValidDateString = (text: string): boolean => isValid(parseISO(text))

export function getHomeWeekStartDate(weekStartsOn: DayOfTheWeek, date = new Date()): Date {
  const daysIntoWeek = (date.getDay() - formatDayOfTheWeek(weekStartsOn) + 7) % 7
  return addDays(date, -daysIntoWeek)
}

export const isAfterThisWeek = (
  day: Date,
  { weekStartsOn }: { weekStartsOn: DayOfTheWeek },
  now = new Date(),
): boolean => day >= addDays(getHomeWeekStartDate(weekStartsOn, now), 7)

/** 1 on the first day, 2 on the next. 0 before the start date, or if there is none. */
export const getDayCountWithStartedAt = (
  startedAt: Date | null | undefined,
  now = new Date(),
): number => (startedAt ? Math.max(0, dayNumber(now) - dayNumber(startedAt) + 1) : 0)

/** The name of a record's day in analytics. */
export function getDifference(day: Date, now = new Date()): string {
  const names = ['오늘', '어제']
  return names[dayNumber(now) - dayNumber(day)] ?? '그 외 날짜'
}
