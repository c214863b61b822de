import { createSelector } from '@reduxjs/toolkit'
import equal from 'fast-deep-equal'
import { useState } from 'react'
import { formatDateId } from '#/domain/dates'
import { HomeTableItemVariant } from '#/domain/home-table/home-table-item'
import {
  filterRoutines,
  type GroupFoldingInfo,
  hideFoldedRoutines,
  numberRoutines,
  type RoutineFilter,
} from '#/domain/home-table/home-table-view'
import { safeParseJSON } from '#/domain/json'
import { kvStorage } from '#/platform/storage'
import { useAppSelector } from '#/store/hooks'
import type { RootState } from '#/store/reducers'

/** Groups stay folded until the end of the day. */
const foldingKey = (day: string) => `FOLDING_INFO_KEY_${day}`

const readFolding = (day: string) => ({
  day,
  folding: safeParseJSON<GroupFoldingInfo>(kvStorage.getString(foldingKey(day))) ?? {},
})

function useFolding(day: string) {
  const [state, setState] = useState(() => readFolding(day))
  if (state.day !== day) setState(readFolding(day))
  const toggle = (ownerId: string) => {
    const folding = { ...state.folding, [ownerId]: !state.folding[ownerId] }
    setState({ day, folding })
    kvStorage.set(foldingKey(day), JSON.stringify(folding))
  }
  return [state.folding, toggle] as const
}

/**
 * The visible routine rows. The result stays the same when a tap changes one of them, so only that
 * row re-renders.
 */
export function useHomeTableData(filter: Omit<RoutineFilter, 'currentDate'>) {
  const today = useAppSelector(({ home }) => formatDateId(home.currentDate))
  const [foldingInfo, handleUpdateFoldingInfo] = useFolding(today)
  const selectView = createSelector(
    [({ home }: RootState) => home.homeTableData, ({ home }: RootState) => home.currentDate],
    (table, currentDate) => {
      const entries = filterRoutines(table, { ...filter, currentDate })
      return {
        /** Row ids and group markers, in display order. */
        homeTableDataIds: hideFoldedRoutines(entries, table.dataById, foldingInfo),
        /** The number next to each routine. */
        sequenceById: numberRoutines(entries, table.dataById),
        hasGroups: entries.some(
          id => table.dataById[id]?.variant === HomeTableItemVariant.GroupOwner,
        ),
        /** The group whose row has the hint about the timer. */
        firstTimerGroupId: table.dataIdList.find(id => {
          const row = table.dataById[id]
          return row?.isTimerEnabled && !row.isTimerComplete
        }),
      }
    },
  )
  const view = useAppSelector(selectView, equal)
  return { ...view, foldingInfo, handleUpdateFoldingInfo }
}
