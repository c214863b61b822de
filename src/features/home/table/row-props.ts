import type { HomeTableItemInfo } from '#/domain/home-table/home-table-item'
import type { Measures } from '#/store/slices/onboarding'

/** What a person did with a row. The row records nothing: its list decides what follows. */
export interface HomeTableRowReports {
  /** A press on the occasion or the title; `measures` is the title cell's box in the window. */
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
  /** A success is to be recorded; `celebrate` plays the star burst over the record cell. */
  onPressSuccess?(info: HomeTableItemInfo, celebrate: () => void): void
  onPressRemove?(info: HomeTableItemInfo): void
  onPressRevokeSkip?(info: HomeTableItemInfo): void
  onPressFolding?(ownerId: string): void
}

export interface HomeTableRowProps extends HomeTableRowReports {
  info: HomeTableItemInfo
  /** The number beside the row; 0 shows none. */
  seq?: number
  /** The row opens, or closes, a block of rows. */
  isFirst?: boolean
  isLast?: boolean
  /** Another person's table. */
  readonly?: boolean
  isFolded?: boolean
  shouldHighlightBorder?: boolean
  occasionDisabled?: boolean
  titleDisabled?: boolean
  recordCellDisabled?: boolean
  /** False keeps the cell's room and draws nothing in it. */
  visibleRecordCell?: boolean
  visibleNumberCell?: boolean
  /** Of the text cells while pressed. */
  underlayColor?: string
  /** Over the row stands a hint that its record cell starts the timer. */
  hasTimerTooltip?: boolean
  /** The tutorials learn where the row's cells are, under this position. */
  tutorialIndex?: number
}
