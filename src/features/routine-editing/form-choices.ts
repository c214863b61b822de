/** A form's choices are what its sub-screens edit: occasion, times of day, recurrence, goal count. */
import { useLayoutEffect, useState } from 'react'
import type { RoutineFormState } from '#/domain/routines/routine-settings'
import { useAppDispatch, useAppSelector } from '#/store/hooks'
import { routineFormOpened } from '#/store/slices/routine-form'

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
