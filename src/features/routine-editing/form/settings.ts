import type { RoutineSettings } from '#/store/slices/routine'
import type { RoutineFormState } from '#/store/slices/routine-form'
import type { RoutineFormValues } from './values'

/** What a version of the routine stores of the form. */
export const getSettings = (
  values: RoutineFormValues,
  choices: RoutineFormState,
): RoutineSettings => ({
  title: values.title,
  icon: values.icon,
  reason: values.reason,
  highlightColor: values.highlightColor,
  isSecret: values.isSecret,
  category: values.category,
  isAlarmEnabled: values.isAlarmEnabled,
  isSoundAlarm: values.isSoundAlarm,
  alarmTime: values.alarmTime,
  occasion: choices.occasion,
  time: choices.timeFilter,
  recurrenceFrequency: choices.recurrenceFrequency,
  recurrenceInterval: choices.recurrenceInterval,
  recurrenceDay: choices.recurrenceDays,
  recurrenceTimes: choices.recurrenceTimes,
  recurrenceMonthDay: choices.recurrenceMonthDay,
  recurrenceMonth: choices.recurrenceMonth,
  recurrenceStartedAt: choices.recurrenceStartedAt,
})
