/** The part of a form that its sub-screens edit: occasion, times of day, recurrence, goal count. */
import { useLayoutEffect, useState } from 'react'
import type { RoutineFormState } from '#/domain/routines/routine-settings'
import { useAppDispatch, useAppSelector } from '#/store/hooks'
import { routineFormOpened } from '#/store/slices/routine-form'

/** Resets the choices to `initial` and defaults, and returns their current state. */
export function useFormChoices(initial: Partial<RoutineFormState> = {}): RoutineFormState {
  const dispatch = useAppDispatch()
  const [opened] = useState(initial)
  // Runs before the first frame, so that the form never shows another form's choices.
  useLayoutEffect(() => {
    dispatch(routineFormOpened(opened))
  }, [dispatch, opened])
  return useAppSelector(({ routineForm }) => routineForm)
}

/** Like `useFormChoices`, but for a sheet over a form. Keeps the form's occasion. */
export function useSheetChoices(initial: Partial<RoutineFormState> = {}): RoutineFormState {
  const occasion = useAppSelector(({ routineForm }) => routineForm.occasion)
  return useFormChoices({ ...initial, occasion })
}
