import type { RefObject } from 'react'
import type { ScrollView } from 'react-native'
import type { HomeTableItemInfo } from '#/domain/home-table/home-table-item'
import type { Measures } from '#/store/slices/onboarding'

export interface RowMenuRequest {
  info: HomeTableItemInfo
  /** The position of the row's title cell. */
  measures: Measures
  /** For a group: its own row, followed by its visible routines. Otherwise empty. */
  selectedGroup: HomeTableItemInfo[]
  isFolded: boolean
}

export interface HomeTablePanelProps {
  /** Called by pull-to-refresh. */
  onRefresh(): void
  refreshing: boolean
  /** Called after the person has confirmed that the account's vacation ends now. */
  onFinishUserRest(): void
  openRowMenu(request: RowMenuRequest): void
  /** The outer scroll view, if the whole screen scrolls instead of the rows. */
  scroller?: RefObject<ScrollView | null>
}
