/**
 * Counts green days. The app creates a `routine_badge_counters` document for each green day, late
 * if the device was offline, and deletes it if the day does not stay green. `green_days` holds the
 * days that have been counted, each with the length of the streak on that day.
 */
import type { CollectionReference } from 'firebase-admin/firestore'
import { onDocumentCreated, onDocumentDeleted } from 'firebase-functions/v2/firestore'
import { addDays, dangerouslyStartOfDayUTC, formatDateId, startOfDay } from '#/domain/dates'
import { RoutineBadgeCounter, UsedStreakShieldInfo } from '#/domain/lights/badges'
import { StatisticsName } from '#/domain/lights/statistics'
import { earnsShield, walkStreak } from '#/domain/lights/streak-rule'
import { dayAt } from '#/domain/people/person-day'
import { UserProfile } from '#/domain/people/user-profile'
import { day, plain, recordClass, withDefault } from '#/domain/record'
import { reconsiderLosses, routineLadder } from './badge-loss'
import { addToCounter } from './counters'
import { calendarDay, isCalendarDay } from './input'
import { findRestDays, lastClosedDay, sinceDay } from './person-days'
import { list, userAt } from './records'
import { accounts, database } from './setup'

class GreenDay extends recordClass({
  readError: 'no_data',
  fields: {
    userUid: plain<string>(),
    date: day(),
    streak: plain<number>(),
    /** The highest success count before this day. */
    bestBefore: withDefault<number | null>(null),
  },
}) {}

const greenDaysOf = (uid: string) => userAt(uid).collection('green_days')
const shieldsOf = (uid: string) => userAt(uid).collection('used_streak_shield_info')

const idOf = ({ date }: { date: Date }) => formatDateId(date)

/** How long green days and days of rest can be entered afterwards and still count. */
export const DAYS_TO_ARRIVE = 30

/** Returns a test for days that can have been green. The profile's `createdAt` is not reliable. */
async function findCredibleDays(profile: UserProfile, today: Date, hasEarlierDay: boolean) {
  const account = hasEarlierDay ? undefined : await findAccount(profile.userUid)
  const created = account && dayAt(profile, new Date(account.metadata.creationTime))
  // A travelling device can be a day ahead of its profile, or behind.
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
  const isCredible = await findCredibleDays(profile, today, anchor !== undefined)
  const isCounted = ({ id }: RoutineBadgeCounter) => counted.some(day => idOf(day) === id)
  return {
    first,
    anchor,
    counted,
    newlyGreen: handedIn
      .filter(day => day.id === idOf(day) && !isCounted(day) && isCredible(day.date))
      .map(idOf),
    isHandedIn: (day: GreenDay) => handedIn.some(({ id }) => id === idOf(day)),
    shielded: new Set(used.map(idOf)),
    isRest,
  }
}

/** The profile's counts without a day that did not stay green. */
function withoutDay(profile: UserProfile, gone: GreenDay | undefined, counted: GreenDay[]) {
  const { shieldGreenLightStreakCount, shieldEarnedOn, accRoutineSuccessMaxCount: best } = profile
  const shields = shieldGreenLightStreakCount ?? 0
  const earned = counted.find(day => idOf(day) === shieldEarnedOn)
  const returnsShield = gone && earned && earned.date >= gone.date && earnsShield(earned.streak)
  return {
    successes: profile.accRoutineSuccessCount - (gone ? 1 : 0),
    best: gone?.bestBefore ?? best,
    shields: returnsShield ? Math.max(0, shields - 1) : shields,
    shieldEarnedOn: returnsShield ? null : shieldEarnedOn,
  }
}

/** Recalculates the streak with newly green days and without the one that did not stay green. */
function walkAgain(
  { anchor, counted, newlyGreen, ...days }: Awaited<ReturnType<typeof readDays>>,
  gone: GreenDay | undefined,
  closed: Date,
  { shields, successes }: ReturnType<typeof withoutDay>,
) {
  const kept = new Map(counted.filter(day => day !== gone).map(day => [idOf(day), day]))
  const green = new Map<string, number | undefined>([
    // Days after the removed one earn their shields again.
    ...[...kept].map(([id, { streak }]) => [id, gone ? undefined : streak] as const),
    ...newlyGreen.map(id => [id, undefined] as const),
  ])
  const last = new Date(Math.max(+closed, ...[...green.keys()].map(id => +calendarDay(id))))
  const start = { length: anchor?.streak ?? 0, shields }
  return { kept, ...walkStreak(start, { ...days, green, last, isFirst: successes === 0 }) }
}

/**
 * Updates a person's streak. `handedIn` is a green day that was added or removed, `rested` the first
 * day of a rest that was entered afterwards. Without them, a day was closed. Idempotent.
 */
export async function updateStreak(uid: string, handedIn?: Date, rested?: Date): Promise<void> {
  await database.runTransaction(async transaction => {
    // Every update writes the profile, so concurrent ones cannot build on the same state.
    const stored = await transaction.get(userAt(uid))
    if (!stored.exists) return
    const profile = UserProfile.from(stored)
    if (!handedIn && !rested && !profile.greenLightStreakCount) return
    const now = new Date()
    const closed = lastClosedDay(profile, now)
    const today = dayAt(profile, now)
    // If the refused document stayed, no trigger would run when the day really turns green.
    const refuse = (day: Date) =>
      void transaction.delete(
        userAt(uid).collection('routine_badge_counters').doc(formatDateId(day)),
      )
    if (handedIn && !isRecent(handedIn, today)) return refuse(handedIn)
    const pivot = handedIn ?? rested ?? closed
    const days = await readDays(profile, pivot, today)
    const { newlyGreen, counted, anchor } = days
    const known = counted.find(({ date }) => +date === +pivot)
    const gone = handedIn && known && !days.isHandedIn(known) ? known : undefined
    if (!newlyGreen.length && !gone && !rested && (handedIn || known)) return

    const before = withoutDay(profile, gone, counted)
    const { kept, ...walk } = walkAgain(days, gone, closed, before)
    const successes = before.successes + newlyGreen.length

    const change = newlyGreen.length - (gone ? 1 : 0)
    if (change) await addToCounter(transaction, uid, StatisticsName.trafficLightGreenCount, change)
    if (gone) transaction.delete(greenDaysOf(uid).doc(idOf(gone)))
    for (const date of walk.unshielded) transaction.delete(shieldsOf(uid).doc(date))
    for (const [id, streak] of walk.lengths) {
      const { bestBefore } = kept.get(id) ?? { bestBefore: before.best }
      const counted = new GreenDay({ userUid: uid, date: calendarDay(id), streak, bestBefore })
      transaction.set(greenDaysOf(uid).doc(id), counted.data())
    }
    for (const date of walk.newlyShielded) {
      const use = new UsedStreakShieldInfo({ userUid: uid, date, createdAt: now, updatedAt: now })
      transaction.set(shieldsOf(uid).doc(use.id), use.data())
    }
    transaction.update(userAt(uid), {
      greenLightStreakCount: walk.length,
      lastCountedGreenDay: [...walk.lengths.keys()].at(-1) ?? (anchor ? idOf(anchor) : null),
      accRoutineSuccessCount: successes,
      accRoutineSuccessMaxCount: Math.max(successes, before.best),
      // The count stays null until the app grants the first shields.
      ...(walk.shields !== (profile.shieldGreenLightStreakCount ?? 0) && {
        shieldGreenLightStreakCount: walk.shields,
      }),
      shieldEarnedOn: walk.shieldEarnedOn ?? before.shieldEarnedOn,
    })
  })
}

const counter = { document: 'users/{uid}/routine_badge_counters/{date}', retry: true }

export const countGreenDay = onDocumentCreated(counter, async ({ params }) => {
  if (!isCalendarDay(params.date)) return
  const day = calendarDay(params.date)
  await updateStreak(params.uid, day)
  await reconsiderLosses(params.uid, routineLadder, day)
})

export const takeBackGreenDay = onDocumentDeleted(counter, async ({ params: { uid, date } }) => {
  // Resets and deleted accounts delete years of these documents. Old ones need no update.
  if (isCalendarDay(date) && isRecent(calendarDay(date), startOfDay(new Date())))
    await updateStreak(uid, calendarDay(date))
})
