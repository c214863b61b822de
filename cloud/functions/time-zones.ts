/** The clocks of people's time zones, in summer and winter. */
import { dangerouslyStartOfDayLocal, dangerouslyStartOfDayUTC } from '#/domain/dates'

const MINUTE = 60_000
const DAY = 1440 * MINUTE
/** Some clocks are put back for the weeks of Ramadan alone. */
const OFTEN_ENOUGH = 14

/** A name such as "Asia/Seoul"; of a person with older versions of the app, only an offset is known. */
export type TimeZone = string | number

/** By names in small letters: devices tell them, in any capitals. There are some 600, of 30 kB each. */
const clocks = new Map<string, Intl.DateTimeFormat>()

function clockOf(zone: string): Intl.DateTimeFormat {
  const timeZone = zone.toLowerCase()
  const known = clocks.get(timeZone)
  if (known) return known
  const clock = new Intl.DateTimeFormat('en', { timeZone, timeZoneName: 'longOffset' })
  clocks.set(timeZone, clock)
  return clock
}

/** Newer versions of Node also take the thousands of offsets, such as "+05:31". */
export function isTimeZone(name: unknown): name is string {
  try {
    return typeof name === 'string' && /^[a-z]/i.test(name) && clockOf(name) !== undefined
  } catch {
    return false
  }
}

/** Minutes from local time to UTC, as phones count them: −540 in Seoul. */
export function offsetAt(timeZone: TimeZone, moment: Date): number {
  if (typeof timeZone === 'number') return timeZone
  const [, sign, hours, minutes] =
    /([+-])(\d\d):(\d\d)/.exec(clockOf(timeZone).format(moment)) ?? []
  if (!sign) return 0
  return (sign === '+' ? -1 : 1) * (Number(hours) * 60 + Number(minutes))
}

/** All offsets of the year to come: one, or two where the clocks change. */
export function offsetsOf(timeZone: TimeZone): number[] {
  const moments = Array.from({ length: 366 / OFTEN_ENOUGH + 1 }, (_, i) => i * OFTEN_ENOUGH * DAY)
  return [...new Set(moments.map(later => offsetAt(timeZone, new Date(Date.now() + later))))]
}

export const dayIn = (timeZone: TimeZone, moment: Date): Date =>
  dangerouslyStartOfDayLocal(new Date(moment.getTime() - offsetAt(timeZone, moment) * MINUTE))

/**
 * The moment of a day's minute. One that the clocks leave out comes when it would have come the day
 * before, unless that is after midnight, and of one that they show twice the first counts.
 */
export function momentOf(timeZone: TimeZone, day: Date, minute: number): Date {
  const unmoved = dangerouslyStartOfDayUTC(day).getTime() + minute * MINUTE
  const offsets = [-DAY, DAY].map(distance => offsetAt(timeZone, new Date(unmoved + distance)))
  const moments = offsets.map(offset => new Date(unmoved + offset * MINUTE))
  const isShown = (moment: Date, index: number) => offsetAt(timeZone, moment) === offsets[index]
  const isOfDay = (moment: Date) => Number(dayIn(timeZone, moment)) === Number(day)
  return moments.find(isShown) ?? moments.find(isOfDay) ?? moments[0]!
}
