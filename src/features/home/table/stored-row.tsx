import { memo } from 'react'
import { useAppSelector } from '#/store/hooks'
import { isWeekHeld } from '#/store/slices/week-sync'
import { HomeTableRow } from './row'
import type { HomeTableRowProps } from './row-props'

/** A row of the selected day's table, which alone is drawn anew when its record changes. */
export const StoredHomeTableRow = memo(function StoredHomeTableRow({
  id,
  ...rest
}: Omit<HomeTableRowProps, 'info'> & { id: string }) {
  const info = useAppSelector(({ home }) => home.homeTableData.dataById[id])
  const isHeld = useAppSelector(isWeekHeld)
  return info ? <HomeTableRow recordCellDisabled={!isHeld} {...rest} info={info} /> : null
})
