/**
 * A reminder rings at a time of its person's day, wherever they are. It is stored as minutes from UTC
 * midnight, as older versions of the app read it, with the time zone offset by which these count.
 */
import { formatClockTime } from '#/domain/dates'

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

/** The reminder is switched on; until somebody sets its time, that is nine o'clock. */
export const switchedOn = ({ alarmTime }: AlarmTime) => ({
  isAlarmEnabled: true,
  ...(!alarmTime && alarmAt('09:00')),
})
