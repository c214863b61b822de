import { dayNumber } from '#/domain/dates'
import type { Goal } from './goal'

/** How many days an open goal has left, such as " D-3". Empty for goals without dates. */
export function describeDDay(
  { startDate, finishDate, completedAt }: Pick<Goal, 'startDate' | 'finishDate' | 'completedAt'>,
  now = new Date(),
): string {
  if (completedAt || !startDate || !finishDate) return ''
  const daysLeft = dayNumber(finishDate) - dayNumber(now)
  return daysLeft > 0 ? ` D-${daysLeft}` : ' D-day🎉'
}
