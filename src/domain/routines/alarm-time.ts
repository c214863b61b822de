/**
 * A reminder rings at a time of its person's day, wherever they are. It is stored as minutes from UTC
 * midnight, as older versions of the app read it, with the time zone offset by which these count.
 */
import { dayNumber, formatClockTime } from '#/domain/dates'

export interface AlarmTime {
  alarmTime: number | null
  /** Null where an older version of the app has saved it. */
  alarmOffset: number | null
}

const MINUTES_OF_A_DAY = 1440

export const wrapMinutes = (minutes: number): number =>
  ((minutes % MINUTES_OF_A_DAY) + MINUTES_OF_A_DAY) % MINUTES_OF_A_DAY

/** Minutes from UTC midnight at a local time "HH:mm" of today. */
function parseAlarmTime(localTime: string): number {
  const [hours, minutes] = localTime.split(':').map(Number)
  return wrapMinutes(hours * 60 + minutes + new Date().getTimezoneOffset())
}

/** The stored form of a local time "HH:mm". */
export const alarmAt = (localTime: string) => ({
  alarmTime: parseAlarmTime(localTime),
  alarmOffset: new Date().getTimezoneOffset(),
})

/** The local time "HH:mm" of a stored alarm. */
export function formatAlarmTime(alarmTime: number, alarmOffset?: number | null): string {
  const minutes = wrapMinutes(alarmTime - (alarmOffset ?? new Date().getTimezoneOffset()))
  return formatClockTime(Math.floor(minutes / 60), minutes % 60)
}

/** Here no clock changes: a day on which one does lacks an hour that other days have. */
const newYear = (): Date => new Date(new Date().getFullYear(), 0)

/** A day, or any, at a stored alarm's local time. */
export function toDateWithTime({ alarmTime, alarmOffset }: AlarmTime, day = newYear()): Date {
  const [hours = 0, minutes = 0] = formatAlarmTime(alarmTime ?? 0, alarmOffset)
    .split(':')
    .map(Number)
  return new Date(new Date(day).setHours(hours, minutes, 0, 0))
}

/** A reminder that rings only on this day never will. */
export const isMissed = (alarm: AlarmTime, day: Date): boolean =>
  toDateWithTime(alarm, day) <= new Date()

/** Midnight UTC is 0, and so is the time of a habit that never had a reminder: that one has no offset. */
const isSet = ({ alarmTime, alarmOffset }: AlarmTime): boolean =>
  !!alarmTime || (alarmTime === 0 && alarmOffset !== null)

function nextFullHour(): string {
  const hour = new Date().getHours() + 1
  return hour < 24 ? formatClockTime(hour, 0) : '23:59'
}

interface Occasion {
  /** The only day on which it rings, of a to-do. */
  day?: Date
  /** The local time "HH:mm" that the person has named as the occasion. */
  named?: string | null
}

/**
 * The reminder is switched on, at the time that it had. Without one it begins at the named time or at
 * nine; on the only day, where that is today, at a time that is still to come.
 */
export function switchedOn(alarm: AlarmTime, { day, named }: Occasion = {}) {
  const isForToday = day !== undefined && dayNumber(day) === dayNumber(new Date())
  const begun = isSet(alarm) ? alarm : alarmAt(named ?? (isForToday ? nextFullHour() : '09:00'))
  const { alarmTime, alarmOffset } =
    isForToday && isMissed(begun, day) ? alarmAt(nextFullHour()) : begun
  return { isAlarmEnabled: true, alarmTime, alarmOffset }
}
