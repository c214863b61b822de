interface Place {
  /** The row's position in the window. */
  pageY: number
  height: number
  windowHeight: number
  /** Margins at the edges of the window. */
  top: number
  bottom: number
  /** The height of the card at its normal spacing. */
  cardHeight: number
  /** The card must not hide the rows below this one. */
  keepsBelowFree?: boolean
}

/**
 * Decides whether a menu opens above or below its row, whether its entries are reversed so that
 * the first one is next to the row, and whether they need tighter spacing.
 */
export function placeCard({
  pageY,
  height,
  windowHeight,
  top,
  bottom,
  cardHeight,
  keepsBelowFree = false,
}: Place) {
  const above = pageY - top
  const below = windowHeight - bottom - pageY - height
  const isReversed =
    windowHeight - pageY < windowHeight / 2 || (below < cardHeight && below < above)
  const isAbove = isReversed || (keepsBelowFree && above >= cardHeight)
  return { isAbove, isReversed, isTight: (isAbove ? above : below) < cardHeight }
}
