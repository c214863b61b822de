interface Place {
  /** Of the row, in the window. */
  pageY: number
  windowHeight: number
  /** What the card takes at its usual size. */
  cardHeight: number
  /** Below the row are others that the card must not hide. */
  keepsBelowFree?: boolean
}

/** On which side of its row a menu opens, and whether its entries are turned to begin at the row. */
export function placeCard({ pageY, windowHeight, cardHeight, keepsBelowFree = false }: Place) {
  const isLowerHalf = windowHeight - pageY < windowHeight / 2
  return {
    isAbove: isLowerHalf || (keepsBelowFree && pageY >= cardHeight),
    isReversed: isLowerHalf,
  }
}
