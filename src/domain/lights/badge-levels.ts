/**
 * The levels of each badge. A person's level is not stored: the count in the profile decides it.
 */
export enum Badge {
  routine,
  retrospect,
}

export interface BadgeInfo {
  variant: 'routine' | 'retrospect'
  level: number
  /** An emoji. Empty at level 0. */
  badge: string
  /** The count that this level needs. */
  acquisitionCondition: number | null
  /** The level is lost after this many days in a row without success. */
  demotionCondition: number | null
  /** This many successful days restore the level. */
  reacquisitionCondition: number | null
  /** The percentage of people who have this level. */
  totalRate: number | null
}

const levels = [
  // routine emoji, diary emoji, count, lost after, restored after, share of each badge
  ['', '', null, null, null, null, null],
  ['🌱', '✏️', 1, null, null, null, null],
  ['🥉', '✒️', 2, 2, 1, 2.3, 1.2],
  ['🥈', '📝', 5, 3, 1, 1.9, 0.9],
  ['🥇', '📒', 7, 3, 2, 1.2, 0.7],
  ['🏆', '📖', 14, 3, 4, 0.9, 0.3],
  ['💫', '📗', 30, 3, 7, 0.2, 0.1],
  ['💎', '📚', 45, 5, 10, 0.3, 0.2],
  ['👑', '🔮', 100, 7, 20, 0.1, 0.1],
] as const

const ladder = (variant: BadgeInfo['variant']): BadgeInfo[] =>
  levels.map(([routine, diary, count, lostAfter, backAfter, routineRate, diaryRate], level) => ({
    variant,
    level,
    badge: variant === 'routine' ? routine : diary,
    acquisitionCondition: count,
    demotionCondition: lostAfter,
    reacquisitionCondition: backAfter,
    totalRate: variant === 'routine' ? routineRate : diaryRate,
  }))

export const ROUTINE_BADGES = ladder('routine')
export const RETROSPECT_BADGES = ladder('retrospect')

/** The app congratulates at the counts of levels 2 to 8. */
const BADGE_CONDITION_INDEX = levels.slice(2).map(level => level[2])

export interface BadgeCounts {
  accRoutineSuccessCount?: number | null
  accRetrospectSuccessCount?: number | null
}

export function getBadgeInfo(kind: Badge, counts: BadgeCounts): BadgeInfo | undefined {
  const [badges, count] =
    kind === Badge.routine
      ? [ROUTINE_BADGES, counts.accRoutineSuccessCount]
      : [RETROSPECT_BADGES, counts.accRetrospectSuccessCount]
  return badges.findLast(
    ({ acquisitionCondition }) =>
      acquisitionCondition !== null && acquisitionCondition <= (count ?? 0),
  )
}

/** The current levels, routine first. A badge without a level is left out. */
const getBadgesInfo = (counts: BadgeCounts): BadgeInfo[] =>
  [getBadgeInfo(Badge.routine, counts), getBadgeInfo(Badge.retrospect, counts)].filter(
    info => info !== undefined,
  )

export const getBadgesArray = (counts: BadgeCounts): string[] =>
  getBadgesInfo(counts).map(({ badge }) => badge)

export const getBadgesObject = (counts: BadgeCounts) => ({
  routineBadges: getBadgeInfo(Badge.routine, counts)?.badge ?? null,
  retrospectBadges: getBadgeInfo(Badge.retrospect, counts)?.badge ?? null,
})

/** Progress to the next level. On the top level, `next` is undefined and `percent` is 100. */
export function getBadgeProgress(kind: Badge, count: number) {
  const counts = { accRoutineSuccessCount: count, accRetrospectSuccessCount: count }
  const info = getBadgeInfo(kind, counts)
  const badges = kind === Badge.routine ? ROUTINE_BADGES : RETROSPECT_BADGES
  const next: BadgeInfo | undefined = badges[(info?.level ?? 0) + 1]
  const from = info?.acquisitionCondition ?? 0
  const target = next?.acquisitionCondition ?? from
  const percent = next ? Math.round((100 * (count - from)) / (target - from)) : 100
  return { info, next, target, percent }
}

export interface BestBadgeCounts {
  accRoutineSuccessCount: number
  accRetrospectSuccessCount: number
  accRoutineSuccessMaxCount: number
  accRetrospectSuccessMaxCount: number
}

/** Whether the person once had this level and has lost it. */
export function isBadgeToRegain(info: BadgeInfo, counts: BestBadgeCounts): boolean {
  const [count, best] =
    info.variant === 'routine'
      ? [counts.accRoutineSuccessCount, counts.accRoutineSuccessMaxCount]
      : [counts.accRetrospectSuccessCount, counts.accRetrospectSuccessMaxCount]
  const needed = info.acquisitionCondition ?? 0
  return info.reacquisitionCondition !== null && count < needed && needed <= best
}

export const isCongratulated = (count: number): boolean =>
  BADGE_CONDITION_INDEX.some(condition => condition === count)
