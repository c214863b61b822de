import { Routine } from '#/domain/routines/routine'
import { getFinishDate } from '#/domain/routines/routine-form'
import { getSchedule } from '#/features/routine-editing/form-choices'
import type { CreateRoutinePayload, RoutineSettings } from '#/store/slices/routine'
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
  alarmOffset: values.alarmOffset,
  occasion: choices.occasion,
  ...getSchedule(choices),
})

/** The form's contents as a routine that is yet to be stored; it comes last in the order. */
export const getNewRoutine = (
  userUid: string,
  values: RoutineFormValues,
  choices: RoutineFormState,
): CreateRoutinePayload => ({
  ...getSettings(values, choices),
  id: Routine.generateId(),
  userUid,
  routineVariant: values.variant,
  startDate: values.startDate,
  recurrenceStartedAt: values.startDate,
  finishDate: getFinishDate(values.finishDate, values.variant),
  goalCount: null,
  successCount: null,
  order: Date.now(),
})
