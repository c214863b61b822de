/** What a person edits of a routine: as a version stores it, and as the form holds it. */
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

/** What the screens that a form opens change while the form waits below them. */
export interface RoutineFormState {
  /** Chosen weekdays, or codes such as `1MO` and `-1FR` of a monthly rule. */
  recurrenceDays: RecurrenceDay[]
  recurrenceFrequency: RecurrenceFrequency
  /** Every so many days, weeks, months or years, counted from `recurrenceStartedAt`. */
  recurrenceInterval: number
  /** N times a week in place of chosen weekdays. */
  recurrenceTimes: number | null
  /** Days of the month; -1 is the last. */
  recurrenceMonthDay: number[]
  /** Months of a yearly rule, January 0. */
  recurrenceMonth: number[]
  recurrenceStartedAt: Date
  occasion: string
  /** How often a challenge has to be done. */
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

/** When a routine is due, under the names that a version stores. */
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

/** The settings that the form itself holds: all that its screens do not change. */
export type OwnSettings = Required<
  Omit<RoutineSettings, keyof ReturnType<typeof getSchedule> | 'occasion'>
>

/** Names each setting, so that none can be forgotten: an edit would reset it. */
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

/** What a version stores of the form. */
export const getSettings = (own: OwnSettings, choices: RoutineFormState): RoutineSettings => ({
  ...readOwnSettings(own),
  ...getSchedule(choices),
  occasion: choices.occasion,
})
