/** Handles reminders that reach the cloud after they were due. */
import type { DocumentSnapshot, QueryDocumentSnapshot } from 'firebase-admin/firestore'
import { pickFields } from '#/domain/changes'
import { readLastEdits } from '#/domain/last-edits'
import { asDate } from '#/domain/record'
import { wrapMinutes } from '#/domain/routines/alarm-time'
import { type DailyReminder, dueAt, ringsAt, type SingleReminder } from './planned-reminders'

export const MINUTE = 60_000
/** Reminders that are later than this are useless. */
export const MINUTES_MADE_UP = 15
/** Allows for the time that it takes to store a plan. */
const STORING = 1_000

/** When the person saved the reminder. It can have waited on an offline device. */
export const savedAt = (stored: DocumentSnapshot): number =>
  Math.max(0, ...Object.values(readLastEdits(stored.get('lastEdits')))) ||
  Number(asDate(stored.get('updatedAt')))

/**
 * A reminder that was set in time but planned too late rings in the next minute instead. `missed`
 * keeps it from also ringing at its own minute. If it was already planned for that minute, it does
 * not ring again.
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
