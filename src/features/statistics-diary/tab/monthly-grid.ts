/**
 * Holds the measures of the monthly grid and derives the columns and card width from the window
 * width.
 */
export const MONTHLY_STATISTIC_PANEL_GAP = 8
export const MONTHLY_ROUTINE_RECORD_VIEW_PADDING_HORIZONTAL = 12
export const MONTHLY_ROUTINE_RECORD_VIEW_GAP = 2
export const COLUMN_GAP = 10

const MONTHLY_STATISTIC_PANEL_PADDING_HORIZONTAL = 16
const MONTHLY_ROUTINE_RECORD_VIEW_MAX_WIDTH = 200

const getListNumColumns = (width: number): number =>
  Math.min(6, Math.max(2, Math.floor(width / MONTHLY_ROUTINE_RECORD_VIEW_MAX_WIDTH)))

/**
 * A width of 390 leaves 358, so two columns of 174. A width of 1000 leaves 968, so four columns
 * capped at 200 and a row of 830.
 */
export function layOutCards(windowWidth: number) {
  const room = windowWidth - 2 * MONTHLY_STATISTIC_PANEL_PADDING_HORIZONTAL
  const columns = getListNumColumns(room)
  const gaps = (columns - 1) * COLUMN_GAP
  const cardWidth = Math.min(MONTHLY_ROUTINE_RECORD_VIEW_MAX_WIDTH, (room - gaps) / columns)
  return { columns, cardWidth, rowWidth: columns * cardWidth + gaps }
}
