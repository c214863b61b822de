import type { ReactElement, Ref } from 'react'

export interface EntryListHandle {
  /** Scrolls an entry up until it ends within the upper part of the list, given as a share. */
  bringUp(index: number, share: number): void
}

export interface EntryListProps {
  ref: Ref<EntryListHandle>
  /** Row ids, and the markers of groups, in the order drawn. */
  entries: readonly string[]
  renderEntry(entry: string, index: number): ReactElement | null
  header: ReactElement
  /** Stands in for the entries when there are none. */
  empty: ReactElement
  footerHeight: number
  refreshing: boolean
  onRefresh(): void
}
