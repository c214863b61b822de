import equal from 'fast-deep-equal'
import { useEffect } from 'react'
import { useAppDispatch, useAppSelector } from '#/store/hooks'
import { routineSuccessTutorialIndexListUpdated } from '#/store/slices/onboarding'

/** Points the first tutorial at its routines; true while it has any in the table. */
export function useTutorialRows(entries: readonly string[]): boolean {
  const dispatch = useAppDispatch()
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
