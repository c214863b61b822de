/**
 * Counts green days. The app hands in each one as a `routine_badge_counters` document, which it may
 * write again, and which arrives late from a phone without a network. `green_days` holds what has
 * been counted, with the streak that each day reached.
 */
import type { CollectionReference } from 'firebase-admin/firestore'
import { onDocumentCreated } from 'firebase-functions/v2/firestore'
import { addDays, dangerouslyStartOfDayUTC, formatDateId } from '#/domain/dates'
import { RoutineBadgeCounter, UsedStreakShieldInfo } from '#/domain/lights/badges'
import { StatisticsName } from '#/domain/lights/statistics'
import { MOST_SHIELDS, walkStreak } from '#/domain/lights/streak-rule'
import { UserProfile } from '#/domain/people/user-profile'
import { day, plain, recordClass } from '#/domain/record'
import { addToCounter } from './counters'
import { calendarDay } from './input'
import { dayAt, findRestDays, lastClosedDay } from './person-days'
import { list, userAt } from './records'
import { database } from './setup'

export class GreenDay extends recordClass({
  readError: 'no_data',
  fields: { userUid: plain<string>(), date: day(), streak: plain<number>() },
}) {}

export const greenDaysOf = (uid: string) => userAt(uid).collection('green_days')
const shieldsOf = (uid: string) => userAt(uid).collection('used_streak_shield_info')

const idOf = ({ date }: { date: Date }) => formatDateId(date)

async function readDays(profile: UserProfile, pivot: Date, today: Date) {
  const { userUid } = profile
  const before = greenDaysOf(userUid).where('date', '<', dangerouslyStartOfDayUTC(pivot))
  const [anchor] = await list(GreenDay, before.orderBy('date', 'desc').limit(1))
  const first = anchor ? addDays(anchor.date, 1) : pivot
  const since = (days: CollectionReference) =>
    days.where('date', '>=', dangerouslyStartOfDayUTC(first)).orderBy('date')
  const [counted, handedIn, used, isRest] = await Promise.all([
    list(GreenDay, since(greenDaysOf(userUid))),
    list(RoutineBadgeCounter, since(userAt(userUid).collection('routine_badge_counters'))),
    list(UsedStreakShieldInfo, since(shieldsOf(userUid))),
    findRestDays(profile, first),
  ])
  const green = new Map<string, number | undefined>(counted.map(day => [idOf(day), day.streak]))
  // A phone on its way east can be a day ahead of its profile.
  const newlyGreen = handedIn.filter(day => !green.has(idOf(day)) && day.date <= addDays(today, 1))
  for (const day of newlyGreen) green.set(idOf(day), undefined)
  const dates = [...counted, ...newlyGreen].map(({ date }) => Number(date))
  return {
    first,
    last: Math.max(Number(first), ...dates),
    lengthBefore: anchor?.streak ?? 0,
    green,
    newlyGreen: newlyGreen.map(idOf),
    shielded: new Set(used.map(idOf)),
    isRest,
  }
}

/**
 * Brings a person's streak up to date with the days that were handed in and, once it is over, with
 * the day before. Doing it again changes nothing.
 */
export async function updateStreak(uid: string, handedIn?: Date): Promise<void> {
  await database.runTransaction(async transaction => {
    // Every update writes the profile, so two at once cannot both build on the same state.
    const stored = await transaction.get(userAt(uid))
    if (!stored.exists) return
    const profile = UserProfile.from(stored)
    if (!handedIn && !profile.greenLightStreakCount) return
    const now = new Date()
    const closed = lastClosedDay(profile, now)
    const days = await readDays(profile, handedIn ?? closed, dayAt(profile, now))
    const { newlyGreen } = days
    if (!newlyGreen.length && (handedIn || days.green.has(formatDateId(closed)))) return

    // A shield that stood in for a day which was green after all comes back.
    const returned = newlyGreen.filter(date => days.shielded.has(date))
    const held = profile.shieldGreenLightStreakCount ?? 0
    const walk = walkStreak(
      { length: days.lengthBefore, shields: Math.min(MOST_SHIELDS, held + returned.length) },
      { ...days, last: new Date(Math.max(Number(closed), days.last)) },
    )

    if (newlyGreen.length)
      await addToCounter(transaction, uid, StatisticsName.trafficLightGreenCount, newlyGreen.length)
    for (const date of returned) transaction.delete(shieldsOf(uid).doc(date))
    for (const [id, streak] of walk.lengths) {
      const counted = new GreenDay({ userUid: uid, date: calendarDay(id), streak })
      transaction.set(greenDaysOf(uid).doc(id), counted.data())
    }
    for (const date of walk.newlyShielded) {
      const use = new UsedStreakShieldInfo({ userUid: uid, date, createdAt: now, updatedAt: now })
      transaction.set(shieldsOf(uid).doc(use.id), use.data())
    }
    const successes = profile.accRoutineSuccessCount + newlyGreen.length
    transaction.update(userAt(uid), {
      greenLightStreakCount: walk.length,
      lastCountedGreenDay: [...walk.lengths.keys()].at(-1) ?? profile.lastCountedGreenDay,
      accRoutineSuccessCount: successes,
      accRoutineSuccessMaxCount: Math.max(successes, profile.accRoutineSuccessMaxCount),
      // Null until the app grants the first ones.
      ...(walk.shields !== held && { shieldGreenLightStreakCount: walk.shields }),
    })
  })
}

export const countGreenDay = onDocumentCreated(
  'users/{uid}/routine_badge_counters/{date}',
  ({ params }) => updateStreak(params.uid, calendarDay(params.date)),
)
