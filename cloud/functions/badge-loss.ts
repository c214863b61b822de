/** Lowers a person's badges for closed days without success. */

import { addDays, dangerouslyStartOfDayUTC, daysBetween } from '#/domain/dates'
import { DailyRetrospect } from '#/domain/diary/daily-retrospect'
import { Badge } from '#/domain/lights/badge-levels'
import { DemotionBadge } from '#/domain/lights/badges'
import { UserProfile } from '#/domain/people/user-profile'
import { noticeOf, readRoutineLosses, toDay, writeRoutineLosses } from './badge-notice'
import { walkBadge } from './badge-rule'
import { GreenDay, greenDaysOf } from './green-days'
import { findRestDays, lastClosedDay } from './person-days'
import { list, userAt } from './records'
import { database } from './setup'

interface Ladder {
  badge: Badge
  count: 'accRoutineSuccessCount' | 'accRetrospectSuccessCount'
  /** The notice's field for the last missed day that has cost a level. */
  lostOn: 'routineLostOn' | 'retrospectLostOn'
  findLastSuccess(uid: string): Promise<Date | undefined>
}

/** In days. Limits the calculation, because people can write the dates that it starts from. */
const LONGEST_ABSENCE = 3 * 366

export const ladders: Ladder[] = [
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
      // Diaries that were written too late do not count.
      const counted = userAt(uid)
        .collection('daily_retrospects')
        .where('isAppliedInRetrospectCount', '==', true)
      return (await list(DailyRetrospect, counted.orderBy('date', 'desc').limit(1)))[0]?.date
    },
  },
]

export async function updateBadge(uid: string, ladder: Ladder): Promise<void> {
  const { badge, count, lostOn, findLastSuccess } = ladder
  await database.runTransaction(async transaction => {
    const [stored, notice] = await transaction.getAll(userAt(uid), noticeOf(uid))
    if (!stored!.exists) return
    const profile = UserProfile.from(stored!)
    const closed = lastClosedDay(profile)
    const lastLoss = notice!.get(lostOn)
    const starts = [
      (await findLastSuccess(uid)) ?? profile.createdAt,
      lastLoss ? toDay(lastLoss) : new Date(0),
      addDays(closed, -LONGEST_ABSENCE),
    ]
    const first = addDays(new Date(Math.max(...starts.map(Number))), 1)
    if (first > closed) return
    const isRest = await findRestDays(profile, first)
    const absent = daysBetween(first, closed).filter(day => !isRest(day))
    const after = walkBadge(
      badge,
      profile[count],
      absent.map(date => ({ date, isSuccess: false })),
    )
    const loss = after.losses.at(-1)
    if (!loss) return

    const now = new Date()
    const demotion = new DemotionBadge({
      userUid: uid,
      isReacquisitionPopupShown: false,
      createdAt: now,
      updatedAt: now,
    })
    const changes = {
      ...demotion.data(),
      [lostOn]: dangerouslyStartOfDayUTC(loss.last),
      ...(badge === Badge.routine &&
        writeRoutineLosses([...readRoutineLosses(notice!), ...after.losses])),
    }
    transaction.update(userAt(uid), { [count]: after.count })
    transaction.set(notice!.ref, changes, { merge: true })
  })
}
