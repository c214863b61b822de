/** Converts between UTC and people's time zones, including daylight saving time. */
import { dangerouslyStartOfDayLocal, dangerouslyStartOfDayUTC } from '#/domain/dates'

const MINUTE = 60_000
const DAY = 1440 * MINUTE
/** In days. Some changes last only for weeks, as in Morocco during Ramadan until 2026. */
const OFTEN_ENOUGH = 14

/** A name such as "Asia/Seoul", or only an offset if the person uses older versions of the app. */
export type TimeZone = string | number

/** By lower-case names, because devices send any capitals. There are about 600, each of 30 kB. */
const clocks = new Map<string, Intl.DateTimeFormat>()

function clockOf(zone: string): Intl.DateTimeFormat {
  const timeZone = zone.toLowerCase()
  const known = clocks.get(timeZone)
  if (known) return known
  const clock = new Intl.DateTimeFormat('en', { timeZone, timeZoneName: 'longOffset' })
  clocks.set(timeZone, clock)
  return clock
}

/** Refuses offsets such as "+05:31", which newer versions of Node accept. There are thousands. */
export function isTimeZone(name: unknown): name is string {
  try {
    return typeof name === 'string' && /^[a-z]/i.test(name) && clockOf(name) !== undefined
  } catch {
    return false
  }
}

/** Minutes from local time to UTC, as in `getTimezoneOffset()`: −540 in Seoul. */
export function offsetAt(timeZone: TimeZone, moment: Date): number {
  if (typeof timeZone === 'number') return timeZone
  const [, sign, hours, minutes] =
    /([+-])(\d\d):(\d\d)/.exec(clockOf(timeZone).format(moment)) ?? []
  if (!sign) return 0
  return (sign === '+' ? -1 : 1) * (Number(hours) * 60 + Number(minutes))
}

/** All offsets within the next year: two with daylight saving time, otherwise one. */
export function offsetsOf(timeZone: TimeZone): number[] {
  const moments = Array.from({ length: 366 / OFTEN_ENOUGH + 1 }, (_, i) => i * OFTEN_ENOUGH * DAY)
  return [...new Set(moments.map(later => offsetAt(timeZone, new Date(Date.now() + later))))]
}

export const dayIn = (timeZone: TimeZone, moment: Date): Date =>
  dangerouslyStartOfDayLocal(new Date(moment.getTime() - offsetAt(timeZone, moment) * MINUTE))

/**
 * Converts a minute of a day to a moment. If the clocks skip that minute, the offset of the day
 * before applies, unless this would lead to the next day. If they repeat it, the first one counts.
 */
export function momentOf(timeZone: TimeZone, day: Date, minute: number): Date {
  const unmoved = dangerouslyStartOfDayUTC(day).getTime() + minute * MINUTE
  const offsets = [-DAY, DAY].map(distance => offsetAt(timeZone, new Date(unmoved + distance)))
  const moments = offsets.map(offset => new Date(unmoved + offset * MINUTE))
  const isShown = (moment: Date, index: number) => offsetAt(timeZone, moment) === offsets[index]
  const isOfDay = (moment: Date) => Number(dayIn(timeZone, moment)) === Number(day)
  return moments.find(isShown) ?? moments.find(isOfDay) ?? moments[0]!
}
