import { getFinishDate } from '#/domain/routines/routine-form'
import { getSettings, type RoutineFormState } from '#/domain/routines/routine-settings'
import { makeRoutine } from '#/store/make-routine'
import type { CreateRoutinePayload } from '#/store/slices/routine'
import type { RoutineFormValues } from './values'

/** Converts the form's contents to a new routine, which comes last in the order. */
export const getNewRoutine = (
  userUid: string,
  values: RoutineFormValues,
  choices: RoutineFormState,
): CreateRoutinePayload =>
  makeRoutine({
    ...getSettings(values, choices),
    userUid,
    routineVariant: values.variant,
    startDate: values.startDate,
    recurrenceStartedAt: values.startDate,
    finishDate: getFinishDate(values.finishDate, values.variant),
  })
