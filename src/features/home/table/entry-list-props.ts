import type { ReactElement } from 'react'
import type { HomeTablePanelProps } from './panel-props'

export interface EntryListProps
  extends Pick<HomeTablePanelProps, 'refreshing' | 'onRefresh' | 'scroller'> {
  /** Row ids and group markers, in display order. */
  entries: readonly string[]
  renderEntry(entry: string, index: number): ReactElement | null
  header: ReactElement
  /** Shown when there are no entries. */
  empty: ReactElement
  footerHeight: number
}
