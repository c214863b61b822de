import type { ReactElement, Ref } from 'react'
import type { HomeTablePanelProps } from './panel-props'

export interface EntryListHandle {
  /** Scrolls until the entry is within the top `share` of the list. 0.5 is the top half. */
  bringUp(index: number, share: number): void
  /** Restores the scroll position from before `bringUp`. */
  bringBack(): void
}

export interface EntryListProps
  extends Pick<HomeTablePanelProps, 'refreshing' | 'onRefresh' | 'scroller'> {
  ref: Ref<EntryListHandle>
  /** Row ids and group markers, in display order. */
  entries: readonly string[]
  renderEntry(entry: string, index: number): ReactElement | null
  header: ReactElement
  /** Shown when there are no entries. */
  empty: ReactElement
  footerHeight: number
}
