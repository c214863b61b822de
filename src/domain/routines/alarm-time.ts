/**
 * A reminder rings at the same time of day wherever the person is. It is stored in minutes after
 * midnight UTC, for older versions of the app, with the time zone offset that was used.
 */
import { dayNumber, formatClockTime } from '#/domain/dates'

export interface AlarmTime {
  alarmTime: number | null
  /** Null if an older version of the app has saved it. */
  alarmOffset: number | null
}

const MINUTES_OF_A_DAY = 1440

export const wrapMinutes = (minutes: number): number =>
  ((minutes % MINUTES_OF_A_DAY) + MINUTES_OF_A_DAY) % MINUTES_OF_A_DAY

/** Minutes after midnight UTC for today's local time "HH:mm". */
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

/** A day without a clock change. On other days, an hour can be missing. */
const newYear = (): Date => new Date(new Date().getFullYear(), 0)

/** A date with the alarm's local time. Without a `day`, only the time is meaningful. */
export function toDateWithTime({ alarmTime, alarmOffset }: AlarmTime, day = newYear()): Date {
  const [hours = 0, minutes = 0] = formatAlarmTime(alarmTime ?? 0, alarmOffset)
    .split(':')
    .map(Number)
  return new Date(new Date(day).setHours(hours, minutes, 0, 0))
}

/** Whether the alarm's time on this day has passed. */
export const isMissed = (alarm: AlarmTime, day: Date): boolean =>
  toDateWithTime(alarm, day) <= new Date()

/** 0 is midnight UTC, but also the default of habits without a reminder, which have no offset. */
const isSet = ({ alarmTime, alarmOffset }: AlarmTime): boolean =>
  !!alarmTime || (alarmTime === 0 && alarmOffset !== null)

function nextFullHour(): string {
  const hour = new Date().getHours() + 1
  return hour < 24 ? formatClockTime(hour, 0) : '23:59'
}

/**
 * Switches the reminder on at its own time, else at 09:00. `day` is the day of a to-do. If that is
 * today, the next full hour replaces 09:00 and any time that has passed.
 */
export function switchedOn(alarm: AlarmTime, day?: Date) {
  const isForToday = day !== undefined && dayNumber(day) === dayNumber(new Date())
  const begun = isSet(alarm) ? alarm : alarmAt(isForToday ? nextFullHour() : '09:00')
  const { alarmTime, alarmOffset } =
    isForToday && isMissed(begun, day) ? alarmAt(nextFullHour()) : begun
  return { isAlarmEnabled: true, alarmTime, alarmOffset }
}
