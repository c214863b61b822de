/*
 * Matches the table's entries by title against the onboarding titles and stores each hit with its
 * position in `entries`.
 */
import equal from 'fast-deep-equal'
import { useEffect } from 'react'
import { useAppDispatch, useAppSelector } from '#/store/hooks'
import { routineSuccessTutorialIndexListUpdated } from '#/store/slices/onboarding'

/** Stores the rows that the first tutorial explains. Returns whether the table has any. */
export function useTutorialRows(entries: readonly string[]): boolean {
  const dispatch = useAppDispatch()
  // The selector builds new arrays, so `equal` is needed to keep `rows` stable; without it the
  // effect's own dispatch could trigger the effect again.
  const rows = useAppSelector(({ home, onboarding }) => {
    const titles = onboarding.onboardingRoutineSuccessTitleList
    if (titles.length === 0) return []
    return entries.flatMap((id, index) => {
      const info = home.homeTableData.dataById[id]
      return info && titles.includes(info.title) ? [{ info, index }] : []
    })
  }, equal)
  useEffect(() => {
    dispatch(routineSuccessTutorialIndexListUpdated(rows))
  }, [dispatch, rows])
  return rows.length > 0
}
