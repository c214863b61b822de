/*
 * Once pending interactions are over, copies the saved filter switches from key-value storage into
 * the home slice. A table pairs each storage key with the action that takes its value.
 */
import { useEffect } from 'react'
import { RoutineFilterState } from '#/domain/enums'
import { safeParseJSON } from '#/domain/json'
import { afterInteractions } from '#/platform/schedule'
import { kvStorage } from '#/platform/storage'
import { useAppDispatch } from '#/store/hooks'
import {
  allItemsVisibilityUpdated,
  completedRoutinesVisibilityUpdated,
  completedTodosVisibilityUpdated,
} from '#/store/slices/home'

const switches = [
  [RoutineFilterState.all, allItemsVisibilityUpdated],
  [RoutineFilterState.uncompletedRoutines, completedRoutinesVisibilityUpdated],
  [RoutineFilterState.uncompletedTodos, completedTodosVisibilityUpdated],
] as const

/** Restores the person's filter settings. */
export function useStoredFilters(): void {
  const dispatch = useAppDispatch()
  useEffect(
    () =>
      afterInteractions(() => {
        for (const [key, updated] of switches) {
          // An unsaved key dispatches nothing, so the slice keeps its value. A saved `false` stays
          // false, while a null parse result becomes true.
          const stored = kvStorage.getString(key)
          if (stored !== undefined) dispatch(updated(safeParseJSON<boolean>(stored) ?? true))
        }
      }),
    [dispatch],
  )
}
