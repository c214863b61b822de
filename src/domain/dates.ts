import { isValid } from 'date-fns/isValid'
import { parseISO } from 'date-fns/parseISO'
import { type DayOfTheWeek, formatDayOfTheWeek } from './language'

/**
 * Every conversion of a calendar day stands here. In memory a day is its local midnight, in a
 * document UTC midnight of the same date, in the cache the epoch milliseconds of the local
 * midnight. Nothing else converts days by hand, and nothing counts days as 24 hours.
 *
 * Where daylight saving starts at midnight, the day's "midnight" is its first moment, 01:00.
 */
const DAY_MILLISECONDS = 86_400_000
const HOUR_MILLISECONDS = 3_600_000

const pad = (value: number, length = 2): string => String(value).padStart(length, '0')

/** The local calendar date as `yyyy-MM-dd`: the id of every per-day document. */
export const formatDateId = (day: Date): string =>
  `${pad(day.getFullYear(), 4)}-${pad(day.getMonth() + 1)}-${pad(day.getDate())}`

/** The day that such an id names. */
export const parseDateId = (id: string): Date => {
  const [year, month, day] = id.split('-').map(Number)
  return new Date(year!, month! - 1, day)
}

/** That time of day on the day that such an id names: the moment itself, unless it lies on another. */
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

/** The day that many days later (or earlier), at its midnight. */
export const addDays = (date: Date, count: number): Date =>
  new Date(date.getFullYear(), date.getMonth(), date.getDate() + count)

export const startOfDay = (date: Date): Date => addDays(date, 0)

/** Numbers the local calendar days without gaps; 1 January 1970 is 0. */
export const dayNumber = (date: Date): number =>
  Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()) / DAY_MILLISECONDS

/** Every day from the first to the last, both included. */
export const daysBetween = (first: Date, last: Date): Date[] =>
  Array.from({ length: Math.max(0, dayNumber(last) - dayNumber(first) + 1) }, (_, index) =>
    addDays(first, index),
  )

const isUTCMidnight = (date: Date): boolean => date.getTime() % DAY_MILLISECONDS === 0

/** The document's form of a day. A date at UTC midnight already is one and stays as it is. */
export const dangerouslyStartOfDayUTC = (date: Date): Date =>
  isUTCMidnight(date)
    ? date
    : new Date(Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()))

/** A document's day in memory. */
export const dangerouslyStartOfDayLocal = (date: Date): Date =>
  new Date(date.getUTCFullYear(), date.getUTCMonth(), date.getUTCDate())

/** The day from which an item's first version holds: 1 January 1970, in every time zone. */
export const firstDay = (): Date => dangerouslyStartOfDayLocal(new Date(0))

export const serializeDate = (date: Date): number => date.getTime()
export const deserializeDate = (milliseconds: number): Date => new Date(milliseconds)

/**
 * A cached day, also when the phone has changed its time zone since it was written. A moment that
 * is no midnight here was one elsewhere, and how far it lies from UTC midnight tells which date it
 * stood for: every populated zone from Hawaii (-10) to Tonga and New Zealand (+13:45) comes out
 * right, whenever each single cache was written.
 */
export function deserializeDay(milliseconds: number): Date {
  const cached = deserializeDate(milliseconds)
  if (startOfDay(cached).getTime() === milliseconds) return cached
  return dangerouslyStartOfDayLocal(new Date(milliseconds + 13.75 * HOUR_MILLISECONDS))
}

/** A text such as `2024-03-05`, also with blanks, slashes or full stops between the numbers. */
export const validateDateStringFormat = (text: string): boolean =>
  /^(19|20)\d\d[- /.](0[1-9]|1[0-2])[- /.](0[1-9]|[12]\d|3[01])$/.test(text)

export const isValidDateString = (text: string): boolean => isValid(parseISO(text))

export function getHomeWeekStartDate(weekStartsOn: DayOfTheWeek, date = new Date()): Date {
  const daysIntoWeek = (date.getDay() - formatDayOfTheWeek(weekStartsOn) + 7) % 7
  return addDays(date, -daysIntoWeek)
}

/** What begins then does not show in the week that the app opens on. */
export const isAfterThisWeek = (
  day: Date,
  { weekStartsOn }: { weekStartsOn: DayOfTheWeek },
  now = new Date(),
): boolean => day >= addDays(getHomeWeekStartDate(weekStartsOn, now), 7)

/** The how-manieth day since the start: 1 on the day itself, 0 before it or without a start. */
export const getDayCountWithStartedAt = (
  startedAt: Date | null | undefined,
  now = new Date(),
): number => (startedAt ? Math.max(0, dayNumber(now) - dayNumber(startedAt) + 1) : 0)

/** How analytics names a record's day. */
export function getDifference(day: Date, now = new Date()): string {
  const names = ['오늘', '어제']
  return names[dayNumber(now) - dayNumber(day)] ?? '그 외 날짜'
}
