/** The reminders that `reminder-plan.ts` stores, and when they ring. */
import type { DocumentSnapshot, Timestamp } from 'firebase-admin/firestore'
import { dangerouslyStartOfDayUTC } from '#/domain/dates'
import { asDate } from '#/domain/record'
import { dayIn, momentOf, type TimeZone } from './time-zones'

/** A version's reminder. With daylight saving time, there is one for each of the two offsets. */
export interface DailyReminder {
  /** Minute of the UTC day. */
  minute: number
  /** Minute of the person's day. */
  clock: number
  timeZone: TimeZone
  versionId: string
  /** The first day of this version and of the next one. */
  from: Timestamp
  until: Timestamp | null
}

export interface SingleReminder {
  moment: Date
  timeZone: TimeZone
}

/**
 * Whether a planned reminder is due now. With daylight saving time, two are planned and only one is
 * right today. Plans also exist before and after the days of their version.
 */
export function ringsAt({ timeZone, clock, from, until }: DailyReminder, moment: Date): boolean {
  const today = dayIn(timeZone, moment)
  const day = dangerouslyStartOfDayUTC(today)
  const isDue = Number(momentOf(timeZone, today, clock)) === Number(moment)
  return isDue && day >= from.toDate() && !(until && day >= until.toDate())
}

/** The moment for which a single or late reminder was set. */
export const dueAt = (planned: DocumentSnapshot): Date | null =>
  asDate(planned.get('missed') ?? planned.get('moment'))
