/**
 * The notice of a lost badge. It also stores the last missed day that was counted and the latest
 * losses, because a device that was offline can later report a missed day as green.
 */
import type { DocumentSnapshot, Timestamp } from 'firebase-admin/firestore'
import {
  addDays,
  dangerouslyStartOfDayLocal,
  dangerouslyStartOfDayUTC,
  daysBetween,
} from '#/domain/dates'
import { Badge } from '#/domain/lights/badge-levels'
import { type LostLevel, walkBadge } from './badge-rule'
import { userAt } from './records'

/** More than can occur in the time in which late green days are accepted. */
const KEPT_LOSSES = 20

export const noticeOf = (uid: string) => userAt(uid).collection('badge').doc('demotionBadge')

export const toDay = (stored: Timestamp): Date => dangerouslyStartOfDayLocal(stored.toDate())

type StoredLoss = { first: Timestamp; last: Timestamp; amount: number }

export const readRoutineLosses = (notice: DocumentSnapshot): LostLevel[] =>
  ((notice.get('routineLosses') ?? []) as StoredLoss[]).map(({ first, last, amount }) => ({
    first: toDay(first),
    last: toDay(last),
    amount,
  }))

export const writeRoutineLosses = (losses: LostLevel[]) => ({
  routineLosses: losses.slice(-KEPT_LOSSES).map(({ first, last, amount }) => ({
    first: dangerouslyStartOfDayUTC(first),
    last: dangerouslyStartOfDayUTC(last),
    amount,
  })),
})

/**
 * Undoes the losses since a late green day and calculates them again. `count` already includes all
 * green days. Returns undefined if nothing was lost since that day.
 */
export function reconsiderLosses(
  notice: DocumentSnapshot,
  count: number,
  days: { late: Date; last: Date; isGreen(day: Date): boolean; isMissed(day: Date): boolean },
) {
  const losses = readRoutineLosses(notice)
  const undone = losses.filter(({ last }) => last >= days.late)
  if (!undone[0]) return undefined
  const first = new Date(Math.min(Number(undone[0].first), Number(days.late)))
  const outcomes = daysBetween(first, days.last)
    .filter(date => days.isGreen(date) || days.isMissed(date))
    .map(date => ({ date, isSuccess: days.isGreen(date) }))
  const lost = undone.reduce((sum, { amount }) => sum + amount, 0)
  const successes = outcomes.filter(({ isSuccess }) => isSuccess).length
  const walk = walkBadge(Badge.routine, count + lost - successes, outcomes)
  return {
    count: walk.count,
    highest: walk.highest,
    noticeChanges: {
      ...writeRoutineLosses([...losses.slice(0, -undone.length), ...walk.losses]),
      routineLostOn: dangerouslyStartOfDayUTC(walk.losses.at(-1)?.last ?? addDays(first, -1)),
      ...(walk.losses.length === 0 && { isReacquisitionPopupShown: true }),
    },
  }
}
