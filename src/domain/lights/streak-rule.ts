/** How a streak of green days continues, breaks, and is saved by shields. */
import { daysBetween, formatDateId } from '#/domain/dates'

const GREEN_DAYS_PER_SHIELD = 5
const MOST_SHIELDS = 2
/** Granted for the very first green day. */
export const FIRST_SHIELDS = 2

export interface Streak {
  /** Green days in a row. */
  length: number
  shields: number
}

export interface StreakWalk extends Streak {
  /** The length of the streak on each green day, by date. */
  lengths: Map<string, number>
  /** The last day that earned a shield. */
  shieldEarnedOn: string | undefined
  /** Days that had cost a shield but were green after all. The shield is returned. */
  unshielded: string[]
  /** Days that now cost a shield. */
  newlyShielded: Date[]
}

export const earnsShield = (length = 1): boolean => length % GREEN_DAYS_PER_SHIELD === 0

/**
 * Days of rest neither count nor break the streak. After a late change, the same days can be walked
 * again: no green day earns its shield twice.
 */
export function walkStreak(
  start: Streak,
  days: {
    first: Date
    last: Date
    /** By date, with the length from an earlier walk, if any. */
    green: ReadonlyMap<string, number | undefined>
    shielded: ReadonlySet<string>
    isRest(day: Date): boolean
    /** No day was green before. The app itself grants the shields for the first green day. */
    isFirst?: boolean
  },
): StreakWalk {
  const unshielded = [...days.green].flatMap(([date, former]) =>
    former === undefined && days.shielded.has(date) ? [date] : [],
  )
  let { length } = start
  let shields = Math.min(MOST_SHIELDS, start.shields + unshielded.length)
  let shieldEarnedOn: string | undefined
  const lengths = new Map<string, number>()
  const newlyShielded: Date[] = []

  for (const day of daysBetween(days.first, days.last)) {
    const date = formatDateId(day)
    if (days.green.has(date)) {
      if (days.isFirst && lengths.size === 0) shieldEarnedOn = date
      length += 1
      lengths.set(date, length)
      if (earnsShield(length) && !earnsShield(days.green.get(date)) && shields < MOST_SHIELDS) {
        shields += 1
        shieldEarnedOn = date
      }
    } else if (length > 0 && !days.shielded.has(date) && !days.isRest(day)) {
      if (shields > 0) {
        shields -= 1
        newlyShielded.push(day)
      } else length = 0
    }
  }
  return { length, shields, lengths, newlyShielded, shieldEarnedOn, unshielded }
}
