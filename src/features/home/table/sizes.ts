/** Sizes in points, for every list that looks like the home table. */
export type TableSize = 'large' | 'medium' | 'small'

const wide = { category: 90, occasion: 90, title: 207, reason: 252, record: 36, retrospect: 262 }

export const tableRowWidthBySize = {
  large: wide,
  medium: wide,
  small: { category: 95, occasion: 80, title: 200, reason: 252, record: 46, retrospect: 262 },
} satisfies Record<TableSize, Record<string, number>>

/** Minimum heights. */
export const tableRowHeight = { large: 98, small: 50 } satisfies Partial<Record<TableSize, number>>
