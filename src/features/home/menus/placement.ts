interface Place {
  /** Of the row, in the window. */
  pageY: number
  height: number
  windowHeight: number
  /** The edges of the window that a card keeps free. */
  top: number
  bottom: number
  /** What the card takes at its usual size. */
  cardHeight: number
  /** Below the row are others that the card must not hide. */
  keepsBelowFree?: boolean
}

/**
 * On which side of its row a menu opens, whether its entries are turned to begin at the row, and
 * whether they have to move closer together.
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
