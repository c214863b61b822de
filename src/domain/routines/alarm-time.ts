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
export function parseAlarmTime(localTime: string): number {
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

/** Today at a stored alarm's local time. */
export function toDateWithTime({ alarmTime, alarmOffset }: AlarmTime): Date {
  const [hours = 0, minutes = 0] = formatAlarmTime(alarmTime ?? 0, alarmOffset)
    .split(':')
    .map(Number)
  return new Date(new Date().setHours(hours, minutes, 0, 0))
}

/** Midnight UTC is 0, and so is the time of a habit that never had a reminder: that one has no offset. */
const isSet = ({ alarmTime, alarmOffset }: AlarmTime): boolean =>
  !!alarmTime || (alarmTime === 0 && alarmOffset !== null)

function nextFullHour(): string {
  const hour = new Date().getHours() + 1
  return hour < 24 ? formatClockTime(hour, 0) : '23:59'
}

/**
 * The reminder is switched on, at the time that it had. Without one it begins at nine; on the only
 * `day` of a to-do, where that is today, at a time that is still to come.
 */
export function switchedOn(alarm: AlarmTime, day?: Date) {
  const isForToday = day !== undefined && dayNumber(day) === dayNumber(new Date())
  const isKept = isSet(alarm) && !(isForToday && toDateWithTime(alarm) <= new Date())
  return {
    isAlarmEnabled: true,
    ...(!isKept && alarmAt(isForToday ? nextFullHour() : '09:00')),
  }
}
