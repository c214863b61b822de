/** A routine's settings, as versions store them and as the form holds them. */
import { ALL_ROUTINE_TIMES, type RecurrenceFrequency, type RoutineTime } from '#/domain/enums'
import type { Bookkeeping } from '#/domain/last-edits'
import type { RecordValues } from '#/domain/record'
import type { RecurrenceDay } from './recurrence-day'
import type { RoutineRecordTemplate } from './routine-record-template'

type VersionPlace = 'userUid' | 'routineId' | 'validAfter' | 'order' | Bookkeeping

export type RoutineSettings = Omit<
  RecordValues<typeof RoutineRecordTemplate.fields>,
  VersionPlace | 'alarmOffset'
> & { alarmOffset?: number | null }

/** Settings that are changed on other screens, which the form opens. */
export interface RoutineFormState {
  /** Weekdays, or codes such as `1MO` and `-1FR` for monthly rules. */
  recurrenceDays: RecurrenceDay[]
  recurrenceFrequency: RecurrenceFrequency
  /** Every n-th day, week, month or year, counted from `recurrenceStartedAt`. */
  recurrenceInterval: number
  /** N times a week, instead of chosen weekdays. */
  recurrenceTimes: number | null
  /** Days of the month; -1 is the last. */
  recurrenceMonthDay: number[]
  /** For yearly rules. January is 0. */
  recurrenceMonth: number[]
  recurrenceStartedAt: Date
  occasion: string
  /** How many times a challenge has to be done. */
  goalCount: number | null
  timeFilter: RoutineTime[]
}

export const readChoices = (version: RoutineSettings): Omit<RoutineFormState, 'goalCount'> => ({
  occasion: version.occasion,
  timeFilter: ALL_ROUTINE_TIMES.filter(time => version.time.includes(time)),
  recurrenceDays: version.recurrenceDay,
  recurrenceFrequency: version.recurrenceFrequency,
  recurrenceInterval: version.recurrenceInterval,
  recurrenceTimes: version.recurrenceTimes || null,
  recurrenceMonthDay: version.recurrenceMonthDay,
  recurrenceMonth: version.recurrenceMonth,
  recurrenceStartedAt: version.recurrenceStartedAt,
})

/** The schedule, with the field names of a version. */
export const getSchedule = (choices: RoutineFormState) => ({
  time: choices.timeFilter,
  recurrenceFrequency: choices.recurrenceFrequency,
  recurrenceInterval: choices.recurrenceInterval,
  recurrenceDay: choices.recurrenceDays,
  recurrenceTimes: choices.recurrenceTimes,
  recurrenceMonthDay: choices.recurrenceMonthDay,
  recurrenceMonth: choices.recurrenceMonth,
  recurrenceStartedAt: choices.recurrenceStartedAt,
})

/** Settings that are changed in the form itself. */
export type OwnSettings = Required<
  Omit<RoutineSettings, keyof ReturnType<typeof getSchedule> | 'occasion'>
>

/** Lists every setting, because an edit would reset any that is missing. */
export const readOwnSettings = (version: OwnSettings): OwnSettings => ({
  title: version.title,
  icon: version.icon,
  reason: version.reason,
  highlightColor: version.highlightColor,
  isSecret: version.isSecret,
  category: version.category,
  isAlarmEnabled: version.isAlarmEnabled,
  isSoundAlarm: version.isSoundAlarm,
  alarmTime: version.alarmTime,
  alarmOffset: version.alarmOffset,
})

export const getSettings = (own: OwnSettings, choices: RoutineFormState): RoutineSettings => ({
  ...readOwnSettings(own),
  ...getSchedule(choices),
  occasion: choices.occasion,
})
