import type { RefObject } from 'react'
import type { ScrollView } from 'react-native'
import type { HomeTableItemInfo } from '#/domain/home-table/home-table-item'
import type { Measures } from '#/store/slices/onboarding'

/** A person wants to know what can be done with a row. */
export interface RowMenuRequest {
  info: HomeTableItemInfo
  /** Of the row's title cell. */
  measures: Measures
  /** For a group's row: the rows of the group that are on the screen, its own first. */
  selectedGroup: HomeTableItemInfo[]
  isFolded: boolean
}

/** What the Home screen hands to the panel of either tab. */
export interface HomeTablePanelProps {
  /** A pull on the list. */
  onRefresh(): void
  refreshing: boolean
  /** The person has confirmed that the whole account's rest ends now. */
  onFinishUserRest(): void
  openRowMenu(request: RowMenuRequest): void
  /** What scrolls the rows, where they do not scroll by themselves. */
  scroller?: RefObject<ScrollView | null>
}
