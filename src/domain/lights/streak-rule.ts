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
  /** Days that had cost a shield but were green or rested after all. The shield is returned. */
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
  let { length, shields } = start
  /** The coming days that have already earned a shield. It cannot save the days before them. */
  let earnedLater = [...days.green.values()].filter(former => earnsShield(former)).length
  let shieldEarnedOn: string | undefined
  const unshielded: string[] = []
  const lengths = new Map<string, number>()
  const newlyShielded: Date[] = []

  for (const day of daysBetween(days.first, days.last)) {
    const date = formatDateId(day)
    const isGreen = days.green.has(date)
    const isMissed = !isGreen && !days.isRest(day)
    if (!isMissed && days.shielded.has(date)) {
      shields += 1
      unshielded.push(date)
    }
    if (isGreen) {
      if (days.isFirst && lengths.size === 0) shieldEarnedOn = date
      length += 1
      lengths.set(date, length)
      if (earnsShield(days.green.get(date))) earnedLater -= 1
      else if (earnsShield(length) && shields < MOST_SHIELDS) {
        shields += 1
        shieldEarnedOn = date
      }
    } else if (length > 0 && isMissed && !days.shielded.has(date)) {
      if (shields > Math.min(start.shields, earnedLater)) {
        shields -= 1
        newlyShielded.push(day)
      } else length = 0
    }
  }
  shields = Math.min(MOST_SHIELDS, shields)
  return { length, shields, lengths, newlyShielded, shieldEarnedOn, unshielded }
}
