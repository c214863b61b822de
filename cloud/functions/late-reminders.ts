/** Reminders of which the cloud has heard only after their minute. */
import type { DocumentSnapshot, QueryDocumentSnapshot } from 'firebase-admin/firestore'
import { pickFields } from '#/domain/changes'
import { dangerouslyStartOfDayUTC } from '#/domain/dates'
import { readLastEdits } from '#/domain/last-edits'
import { asDate } from '#/domain/record'
import { wrapMinutes } from '#/domain/routines/alarm-time'
import type { DailyReminder, SingleReminder } from './reminder-plan'
import { dayIn, momentOf } from './time-zones'

export const MINUTE = 60_000
/** A reminder that is later than this is of no use. */
export const MINUTES_MADE_UP = 15
/** As long as it may take to store a plan. */
const STORING = 1_000

/** When the person has set it: it may have waited on their phone. */
export const savedAt = (stored: DocumentSnapshot): number =>
  Math.max(0, ...Object.values(readLastEdits(stored.get('lastEdits')))) ||
  Number(asDate(stored.get('updatedAt')))

/**
 * Two minutes can be planned for one time of day: on most days it is the other one's turn. And a version
 * is planned before its first day, and until some time after its last.
 */
export function ringsAt({ timeZone, clock, from, until }: DailyReminder, moment: Date): boolean {
  const today = dayIn(timeZone, moment)
  const day = dangerouslyStartOfDayUTC(today)
  const isDue = Number(momentOf(timeZone, today, clock)) === Number(moment)
  return isDue && day >= from.toDate() && !(until && day >= until.toDate())
}

/**
 * A reminder that was set in time, but whose minute has begun when it is planned, rings in the next one.
 * Whether the schedule has passed its own or not, it is left out there. One that was planned before
 * has had its turn.
 */
export function makeUpFor(
  reminder: DailyReminder | SingleReminder,
  former: QueryDocumentSnapshot[],
  saved: number,
) {
  const isDaily = 'minute' in reminder
  const now = Math.floor((Date.now() + STORING) / MINUTE)
  const late = isDaily ? wrapMinutes(now - reminder.minute) : now - Number(reminder.moment) / MINUTE
  const missed = new Date((now - late) * MINUTE)
  const known = former.find(planned => {
    if (!isDaily) return Number(dueAt(planned)) === Number(missed)
    const plan = planned.data() as DailyReminder
    return plan.minute === reminder.minute && ringsAt(plan, missed)
  })
  if (known) return pickFields(known.data(), ['missed', 'moment'])
  const isMadeUp = late >= 0 && late <= MINUTES_MADE_UP && saved < Number(missed)
  return isMadeUp ? { missed, moment: new Date((now + 1) * MINUTE) } : {}
}

/** For which moment a reminder was set that rings at one of its own. */
export const dueAt = (planned: DocumentSnapshot): Date | null =>
  asDate(planned.get('missed') ?? planned.get('moment'))
