/** Consecutive days without success cost a badge one level at a time. */
import { type Badge, getBadgeInfo } from '#/domain/lights/badge-levels'

export interface LostLevel {
  /** The first and last of the days that cost this level. */
  first: Date
  last: Date
  /** How far the count fell. */
  amount: number
}

const levelAt = (badge: Badge, count: number) =>
  getBadgeInfo(badge, { accRoutineSuccessCount: count, accRetrospectSuccessCount: count })

export function lowestLosableCount(badge: Badge): number {
  let count = 1
  while (!levelAt(badge, count)?.demotionCondition) count += 1
  return count
}

/**
 * Calculates the count after these days. When a level is lost, the count falls so far that it takes
 * `reacquisitionCondition` successes to regain the level. Missed days are then counted from zero.
 */
export function walkBadge(
  badge: Badge,
  start: number,
  days: { date: Date; isSuccess: boolean }[],
): { count: number; highest: number; losses: LostLevel[] } {
  let count = start
  let highest = start
  let absent: Date[] = []
  const losses: LostLevel[] = []
  for (const { date, isSuccess } of days) {
    if (isSuccess) {
      count += 1
      highest = Math.max(highest, count)
      absent = []
      continue
    }
    absent.push(date)
    const level = levelAt(badge, count)
    if (!level?.demotionCondition || absent.length < level.demotionCondition) continue
    const left = level.acquisitionCondition! - level.reacquisitionCondition!
    losses.push({ first: absent[0]!, last: date, amount: count - left })
    count = left
    absent = []
  }
  return { count, highest, losses }
}
