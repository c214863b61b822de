import { dayNumber } from '#/domain/dates'
import type { Goal } from './goal'

/** How many days an open goal has left, counting the last one; empty when it has no term. */
export function describeDDay(
  { startDate, finishDate, completedAt }: Pick<Goal, 'startDate' | 'finishDate' | 'completedAt'>,
  now = new Date(),
): string {
  if (completedAt || !startDate || !finishDate) return ''
  const daysLeft = dayNumber(finishDate) - dayNumber(now)
  return daysLeft > 0 ? ` D-${daysLeft}` : ' D-day🎉'
}
