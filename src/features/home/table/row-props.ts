import type { HomeTableItemInfo } from '#/domain/home-table/home-table-item'
import type { Measures } from '#/store/slices/onboarding'

/** Events of a row. The row itself records nothing; the list's handlers do. */
export interface HomeTableRowReports {
  /** A press on the occasion or the title. `measures` is the position of the title cell. */
  onPressHomeTableRow?(
    info: HomeTableItemInfo,
    isCensored: boolean,
    measures: Measures | null,
  ): void
  /** A long press on the record cell, a right click or the keyboard's menu key. */
  onLongPressRecordCell?(
    info: HomeTableItemInfo,
    isCensored: boolean,
    measures: Measures | null,
  ): void
  /** A press that records a success. `celebrate` plays the star burst. */
  onPressSuccess?(info: HomeTableItemInfo, celebrate: () => void): void
  onPressRemove?(info: HomeTableItemInfo): void
  onPressRevokeSkip?(info: HomeTableItemInfo): void
  onPressFolding?(ownerId: string): void
}

export interface HomeTableRowProps extends HomeTableRowReports {
  info: HomeTableItemInfo
  /** The number next to the row. 0 shows none. */
  seq?: number
  /** Whether the row is at the start or the end of a block of rows. */
  isFirst?: boolean
  isLast?: boolean
  /** For another person's table. */
  readonly?: boolean
  isFolded?: boolean
  shouldHighlightBorder?: boolean
  occasionDisabled?: boolean
  titleDisabled?: boolean
  recordCellDisabled?: boolean
  /** False hides the cell but keeps its space. */
  visibleRecordCell?: boolean
  visibleNumberCell?: boolean
  /** The colour of the text cells while they are pressed. */
  underlayColor?: string
  /** A hint above the row says that its record cell starts the timer. */
  hasTimerTooltip?: boolean
  /** The index under which the tutorials store the position of the row's cells. */
  tutorialIndex?: number
}
