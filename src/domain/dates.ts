/**
 * Every conversion of a calendar day stands here. In memory a day is its local midnight, in a
 * document UTC midnight of the same date, in the cache the epoch milliseconds of the local
 * midnight. Nothing else converts days by hand.
 */
const pad = (value: number, length = 2): string => String(value).padStart(length, '0')

/** The local calendar date as `yyyy-MM-dd`: the id of every per-day document. */
export const formatDateId = (day: Date): string =>
  `${pad(day.getFullYear(), 4)}-${pad(day.getMonth() + 1)}-${pad(day.getDate())}`

export const isUTCMidnight = (date: Date): boolean => date.getTime() % 86_400_000 === 0

export const dangerouslyStartOfDayUTC = (date: Date): Date =>
  isUTCMidnight(date)
    ? date
    : new Date(Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()))

export const dangerouslyStartOfDayLocal = (date: Date): Date =>
  new Date(date.getUTCFullYear(), date.getUTCMonth(), date.getUTCDate())

/** The day from which an item's first version holds: 1 January 1970, in every time zone. */
export const firstDay = (): Date => dangerouslyStartOfDayLocal(new Date(0))

export const serializeDate = (date: Date): number => date.getTime()
export const deserializeDate = (milliseconds: number): Date => new Date(milliseconds)
