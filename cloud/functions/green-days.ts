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
import { walkStreak } from '#/domain/lights/streak-rule'
import { UserProfile } from '#/domain/people/user-profile'
import { day, plain, recordClass } from '#/domain/record'
import { noticeOf, reconsiderLosses } from './badge-notice'
import { addToCounter } from './counters'
import { calendarDay, isCalendarDay } from './input'
import { dayAt, findRestDays, lastClosedDay, sinceDay } from './person-days'
import { list, userAt } from './records'
import { accounts, database } from './setup'

export class GreenDay extends recordClass({
  readError: 'no_data',
  fields: { userUid: plain<string>(), date: day(), streak: plain<number>() },
}) {}

export const greenDaysOf = (uid: string) => userAt(uid).collection('green_days')
const shieldsOf = (uid: string) => userAt(uid).collection('used_streak_shield_info')

const idOf = ({ date }: { date: Date }) => formatDateId(date)

/** So long a phone may be without a network. */
const DAYS_TO_ARRIVE = 30

/** A test for the days that can have been green. The profile's `createdAt` is the phone's word. */
async function findCredibleDays(profile: UserProfile, today: Date, hasEarlierDay: boolean) {
  const account = hasEarlierDay ? undefined : await findAccount(profile.userUid)
  const created = account && dayAt(profile, new Date(account.metadata.creationTime))
  // A phone on a journey can be a day ahead of its profile, or behind.
  const isAfterStart = (day: Date) =>
    !created || day >= addDays(created < today ? created : today, -1)
  return (day: Date) => isRecent(day, today) && isAfterStart(day)
}

const isRecent = (day: Date, today: Date): boolean =>
  day >= addDays(today, -DAYS_TO_ARRIVE) && day <= addDays(today, 1)

const findAccount = async (uid: string) => (await accounts.getUsers([{ uid }])).users[0]

async function readDays(profile: UserProfile, pivot: Date, today: Date) {
  const { userUid } = profile
  const before = greenDaysOf(userUid).where('date', '<', dangerouslyStartOfDayUTC(pivot))
  const [anchor] = await list(GreenDay, before.orderBy('date', 'desc').limit(1))
  const first = anchor ? addDays(anchor.date, 1) : pivot
  const since = (days: CollectionReference) => sinceDay(days, first).orderBy('date')
  const [counted, handedIn, used, isRest] = await Promise.all([
    list(GreenDay, since(greenDaysOf(userUid))),
    list(RoutineBadgeCounter, since(userAt(userUid).collection('routine_badge_counters'))),
    list(UsedStreakShieldInfo, since(shieldsOf(userUid))),
    findRestDays(profile, first),
  ])
  const green = new Map<string, number | undefined>(counted.map(day => [idOf(day), day.streak]))
  const isCredible = await findCredibleDays(profile, today, anchor !== undefined)
  const newlyGreen = handedIn.filter(
    day => day.id === idOf(day) && !green.has(day.id) && isCredible(day.date),
  )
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
    const today = dayAt(profile, now)
    // Kept, a refused day would keep the real one from being heard of.
    const refuse = (day: Date) =>
      void transaction.delete(
        userAt(uid).collection('routine_badge_counters').doc(formatDateId(day)),
      )
    if (handedIn && !isRecent(handedIn, today)) return refuse(handedIn)
    const days = await readDays(profile, handedIn ?? closed, today)
    const { newlyGreen } = days
    if (!newlyGreen.length && (handedIn || days.green.has(formatDateId(closed)))) return

    const held = profile.shieldGreenLightStreakCount ?? 0
    const last = new Date(Math.max(Number(closed), days.last))
    const walk = walkStreak(
      { length: days.lengthBefore, shields: held },
      { ...days, last, isFirst: profile.accRoutineSuccessCount === 0 },
    )

    const successes = profile.accRoutineSuccessCount + newlyGreen.length
    const late = newlyGreen[0] && calendarDay(newlyGreen[0])
    const regained =
      late && late <= closed
        ? reconsiderLosses(await transaction.get(noticeOf(uid)), successes, {
            late,
            last,
            isGreen: day => days.green.has(formatDateId(day)),
            isMissed: day => day <= closed && !days.isRest(day),
          })
        : undefined

    if (newlyGreen.length)
      await addToCounter(transaction, uid, StatisticsName.trafficLightGreenCount, newlyGreen.length)
    for (const date of walk.unshielded) transaction.delete(shieldsOf(uid).doc(date))
    for (const [id, streak] of walk.lengths) {
      const counted = new GreenDay({ userUid: uid, date: calendarDay(id), streak })
      transaction.set(greenDaysOf(uid).doc(id), counted.data())
    }
    for (const date of walk.newlyShielded) {
      const use = new UsedStreakShieldInfo({ userUid: uid, date, createdAt: now, updatedAt: now })
      transaction.set(shieldsOf(uid).doc(use.id), use.data())
    }
    if (regained) transaction.update(noticeOf(uid), regained.noticeChanges)
    transaction.update(userAt(uid), {
      greenLightStreakCount: walk.length,
      lastCountedGreenDay: [...walk.lengths.keys()].at(-1) ?? profile.lastCountedGreenDay,
      accRoutineSuccessCount: regained?.count ?? successes,
      accRoutineSuccessMaxCount: Math.max(
        regained?.highest ?? successes,
        profile.accRoutineSuccessMaxCount,
      ),
      // Null until the app grants the first ones.
      ...(walk.shields !== held && { shieldGreenLightStreakCount: walk.shields }),
      ...(walk.shieldEarnedOn && { shieldEarnedOn: walk.shieldEarnedOn }),
    })
  })
}

export const countGreenDay = onDocumentCreated(
  { document: 'users/{uid}/routine_badge_counters/{date}', retry: true },
  async ({ params }) => {
    if (isCalendarDay(params.date)) await updateStreak(params.uid, calendarDay(params.date))
  },
)
