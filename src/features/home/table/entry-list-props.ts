import type { ReactElement, Ref } from 'react'
import type { HomeTablePanelProps } from './panel-props'

export interface EntryListHandle {
  /** Scrolls an entry up until it ends within the upper part of the list, given as a share. */
  bringUp(index: number, share: number): void
  /** Scrolls back to where the list was before it was scrolled up. */
  bringBack(): void
}

export interface EntryListProps
  extends Pick<HomeTablePanelProps, 'refreshing' | 'onRefresh' | 'scroller'> {
  ref: Ref<EntryListHandle>
  /** Row ids, and the markers of groups, in the order drawn. */
  entries: readonly string[]
  renderEntry(entry: string, index: number): ReactElement | null
  header: ReactElement
  /** Stands in for the entries when there are none. */
  empty: ReactElement
  footerHeight: number
}
