import { formatClockTime, getTimeZone } from '#/domain/dates'
import type { RoutineRecordTemplate } from './routine-record-template'

/** Alarms are stored as minutes from UTC midnight, by the phone's offset when they were saved. */
const MINUTES_OF_A_DAY = 1440

const wrap = (minutes: number): number =>
  ((minutes % MINUTES_OF_A_DAY) + MINUTES_OF_A_DAY) % MINUTES_OF_A_DAY

/** The stored form of a local time "HH:mm". */
export function parseAlarmTime(localTime: string): number {
  const [hours, minutes] = localTime.split(':').map(Number)
  return wrap(hours * 60 + minutes + new Date().getTimezoneOffset())
}

/** The local time "HH:mm" of a stored alarm. */
export function formatAlarmTime(alarmTime: number): string {
  const minutes = wrap(alarmTime - new Date().getTimezoneOffset())
  return formatClockTime(Math.floor(minutes / 60), minutes % 60)
}

/** What a form shows of a reminder: 9:00 while none has been set, for which some items hold a zero. */
export const getShownAlarmTime = (alarm?: {
  isAlarmEnabled: boolean
  alarmTime: number | null
}): number =>
  (alarm?.isAlarmEnabled ? alarm.alarmTime : alarm?.alarmTime || null) ?? parseAlarmTime('09:00')

/** Today at a stored alarm's local time. */
export function toDateWithTime(alarmTime: number): Date {
  const [hours = 0, minutes = 0] = formatAlarmTime(alarmTime).split(':').map(Number)
  return new Date(new Date().setHours(hours, minutes, 0, 0))
}

/** From when on the phone has been in a time zone. The app keeps the list from start to start. */
export interface ZoneChange {
  since: number
  timeZone: string
  offset: number
}

/** The list with the present zone added, or the same list when the phone has not moved. */
export function noteTimeZone(history: ZoneChange[], now: Date): ZoneChange[] {
  const timeZone = getTimeZone()
  const offset = now.getTimezoneOffset()
  const latest = history.at(-1)
  return latest?.timeZone === timeZone && latest.offset === offset
    ? history
    : [...history, { since: now.getTime(), timeZone, offset }]
}

function offsetAt(moment: Date, history: ZoneChange[]): number {
  const zone = history.findLast(({ since }) => since <= moment.getTime()) ?? history[0]
  // Within one zone the calendar knows when daylight saving began, also while the app was closed.
  return !zone || zone.timeZone === getTimeZone() ? moment.getTimezoneOffset() : zone.offset
}

/**
 * Keeps an alarm at its local time of day after the phone has changed its time zone or to daylight
 * saving. `updated` tells that the version must be stored. Only for a version that does not tell its
 * offset is this phone's history asked, which knows nothing of what another phone has moved.
 */
export function syncAlarmTimezoneOffset(
  template: RoutineRecordTemplate,
  now: Date,
  history: ZoneChange[],
): { template: RoutineRecordTemplate; updated: boolean } {
  const { alarmTime, isAlarmEnabled, updatedAt } = template
  const alarmOffset = now.getTimezoneOffset()
  const shift = alarmOffset - (template.alarmOffset ?? offsetAt(updatedAt, history))
  if (!isAlarmEnabled || alarmTime === null || shift === 0) return { template, updated: false }
  return {
    template: template.copyWith({
      alarmTime: wrap(alarmTime + shift),
      alarmOffset,
      updatedAt: now,
    }),
    updated: true,
  }
}
