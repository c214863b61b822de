/** Sorts occasions that name a time, such as "오후 07:30". The day begins at 4 a.m. */

const FIRST_HOUR = 4
const AFTER_ALL_TIMES = 2_000

/** Minutes since 4 a.m. */
export function parseTimeString(text: string): number {
  const [hours, minutes] = [text.slice(3, 5), text.slice(6, 8)].map(Number)
  if (Number.isNaN(hours + minutes)) return AFTER_ALL_TIMES
  const hourOfDay = (hours === 12 ? 0 : hours) + (text.startsWith('오전') ? 0 : 12)
  return ((hourOfDay - FIRST_HOUR + 24) % 24) * 60 + minutes
}

export const timeSort = (one: string, other: string): number =>
  parseTimeString(one) - parseTimeString(other)
