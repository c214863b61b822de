/** How a streak of green days goes on, breaks, and is held by shields. */
import { daysBetween, formatDateId } from '#/domain/dates'

const GREEN_DAYS_PER_SHIELD = 5
export const MOST_SHIELDS = 2

export interface Streak {
  /** Green days in a row. */
  length: number
  shields: number
}

export interface StreakWalk extends Streak {
  /** The streak on each green day, by its date. */
  lengths: Map<string, number>
  /** Days that now cost a shield. */
  newlyShielded: Date[]
}

/**
 * Walks over days whose outcome is known. A rested day neither counts nor breaks the streak. Days
 * can be walked again after an earlier one came in late; no green day earns its shield twice.
 */
export function walkStreak(
  start: Streak,
  days: {
    first: Date
    last: Date
    /** By date, with the length from an earlier walk, if there was one. */
    green: ReadonlyMap<string, number | undefined>
    shielded: ReadonlySet<string>
    isRest(day: Date): boolean
  },
): StreakWalk {
  let { length, shields } = start
  const lengths = new Map<string, number>()
  const newlyShielded: Date[] = []
  const earnsShield = (count = 1) => count % GREEN_DAYS_PER_SHIELD === 0

  for (const day of daysBetween(days.first, days.last)) {
    const date = formatDateId(day)
    if (days.green.has(date)) {
      length += 1
      lengths.set(date, length)
      if (earnsShield(length) && !earnsShield(days.green.get(date)))
        shields = Math.min(MOST_SHIELDS, shields + 1)
    } else if (length > 0 && !days.shielded.has(date) && !days.isRest(day)) {
      if (shields > 0) {
        shields -= 1
        newlyShielded.push(day)
      } else length = 0
    }
  }
  return { length, shields, lengths, newlyShielded }
}
