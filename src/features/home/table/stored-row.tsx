import { memo } from 'react'
import { useAppSelector } from '#/store/hooks'
import { isWeekHeld } from '#/store/week/sync-state'
import { HomeTableRow } from './row'
import type { HomeTableRowProps } from './row-props'

/** Reads its row from the store, so that a new record re-renders only this row. */
export const StoredHomeTableRow = memo(function StoredHomeTableRow({
  id,
  ...rest
}: Omit<HomeTableRowProps, 'info'> & { id: string }) {
  const info = useAppSelector(({ home }) => home.homeTableData.dataById[id])
  const isHeld = useAppSelector(isWeekHeld)
  return info ? <HomeTableRow recordCellDisabled={!isHeld} {...rest} info={info} /> : null
})
