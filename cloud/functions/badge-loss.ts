/** Badges are lost level by level to days in a row without success. */

import {
  addDays,
  dangerouslyStartOfDayLocal,
  dangerouslyStartOfDayUTC,
  daysBetween,
} from '#/domain/dates'
import { DailyRetrospect } from '#/domain/diary/daily-retrospect'
import { Badge, getBadgeInfo } from '#/domain/lights/badge-levels'
import { DemotionBadge } from '#/domain/lights/badges'
import { UserProfile } from '#/domain/people/user-profile'
import { GreenDay, greenDaysOf } from './green-days'
import { findRestDays, lastClosedDay } from './person-days'
import { list, userAt } from './records'
import { database } from './setup'

interface Ladder {
  badge: Badge
  count: 'accRoutineSuccessCount' | 'accRetrospectSuccessCount'
  /** Field of the notice that says up to which day absences have had their effect. */
  lostOn: 'routineLostOn' | 'retrospectLostOn'
  findLastSuccess(uid: string): Promise<Date | undefined>
}

const ladders: Ladder[] = [
  {
    badge: Badge.routine,
    count: 'accRoutineSuccessCount',
    lostOn: 'routineLostOn',
    async findLastSuccess(uid) {
      const newest = greenDaysOf(uid).orderBy('date', 'desc').limit(1)
      return (await list(GreenDay, newest))[0]?.date
    },
  },
  {
    badge: Badge.retrospect,
    count: 'accRetrospectSuccessCount',
    lostOn: 'retrospectLostOn',
    async findLastSuccess(uid) {
      // A diary that was written too late has not counted.
      const counted = userAt(uid)
        .collection('daily_retrospects')
        .where('isAppliedInRetrospectCount', '==', true)
      return (await list(DailyRetrospect, counted.orderBy('date', 'desc').limit(1)))[0]?.date
    },
  },
]

/**
 * The count after so many days without success. It falls as far below a lost level as successes are
 * needed to regain it; the next level then has its own days.
 */
function loseLevels(badge: Badge, count: number, absentDays: number) {
  let held = count
  let daysLeft = absentDays
  for (;;) {
    const counts = { accRoutineSuccessCount: held, accRetrospectSuccessCount: held }
    const level = getBadgeInfo(badge, counts)
    if (!level?.demotionCondition || daysLeft < level.demotionCondition)
      return { count: held, usedDays: absentDays - daysLeft }
    daysLeft -= level.demotionCondition
    held = level.acquisitionCondition! - level.reacquisitionCondition!
  }
}

export async function updateBadges(uid: string): Promise<void> {
  const notice = userAt(uid).collection('badge').doc('demotionBadge')
  await database.runTransaction(async transaction => {
    const [stored, told] = await transaction.getAll(userAt(uid), notice)
    if (!stored!.exists) return
    const profile = UserProfile.from(stored!)
    const closed = lastClosedDay(profile)
    const counts: Partial<Record<Ladder['count'], number>> = {}
    const lost: Partial<Record<Ladder['lostOn'], Date>> = {}

    for (const { badge, count, lostOn, findLastSuccess } of ladders) {
      if (!getBadgeInfo(badge, profile)?.demotionCondition) continue
      const lastLoss: Date | undefined = told!.get(lostOn)?.toDate()
      const starts = [
        (await findLastSuccess(uid)) ?? profile.createdAt,
        lastLoss ? dangerouslyStartOfDayLocal(lastLoss) : new Date(0),
      ]
      const first = addDays(new Date(Math.max(...starts.map(Number))), 1)
      const isRest = await findRestDays(profile, first)
      const absent = daysBetween(first, closed).filter(day => !isRest(day))
      const after = loseLevels(badge, profile[count], absent.length)
      if (after.usedDays === 0) continue
      counts[count] = after.count
      lost[lostOn] = dangerouslyStartOfDayUTC(absent[after.usedDays - 1]!)
    }

    if (Object.keys(counts).length === 0) return
    const now = new Date()
    const loss = new DemotionBadge({
      userUid: uid,
      isReacquisitionPopupShown: false,
      createdAt: now,
      updatedAt: now,
    })
    transaction.update(userAt(uid), counts)
    transaction.set(notice, { ...loss.data(), ...lost }, { merge: true })
  })
}
