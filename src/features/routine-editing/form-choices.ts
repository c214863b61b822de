/** A form's choices are what its sub-screens edit: occasion, times of day, recurrence, goal count. */
import { useLayoutEffect, useState } from 'react'
import { ALL_ROUTINE_TIMES } from '#/domain/enums'
import { useAppDispatch, useAppSelector } from '#/store/hooks'
import type { RoutineSettings } from '#/store/slices/routine'
import { type RoutineFormState, routineFormOpened } from '#/store/slices/routine-form'

/** Starts the choices from `initial`, the rest as in an empty form, and follows them. */
export function useFormChoices(initial: Partial<RoutineFormState> = {}): RoutineFormState {
  const dispatch = useAppDispatch()
  const [opened] = useState(initial)
  // Before the first frame: a form never shows what another one has left behind.
  useLayoutEffect(() => {
    dispatch(routineFormOpened(opened))
  }, [dispatch, opened])
  return useAppSelector(({ routineForm }) => routineForm)
}

/** The same for a sheet over a form, whose occasion has to outlast the sheet. */
export function useSheetChoices(initial: Partial<RoutineFormState> = {}): RoutineFormState {
  const occasion = useAppSelector(({ routineForm }) => routineForm.occasion)
  return useFormChoices({ ...initial, occasion })
}

export const readChoices = (version: RoutineSettings): Partial<RoutineFormState> => ({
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
