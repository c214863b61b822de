/** A person's closed, current and rest days, independent of the server's time zone. */
import type { Query } from 'firebase-admin/firestore'
import { addDays, dangerouslyStartOfDayUTC, formatDateId } from '#/domain/dates'
import { isRestDay } from '#/domain/lights/daily-light'
import { TrafficLightColor } from '#/domain/lights/traffic-light'
import { dayAt } from '#/domain/people/person-day'
import type { UserProfile } from '#/domain/people/user-profile'
import { userAt } from './records'

const NOON = 12 * 3_600_000
const DAY = 2 * NOON

/** The last day that can no longer turn green. Each day stays open until noon of the next one. */
export const lastClosedDay = (
  profile: Pick<UserProfile, 'timezoneOffset'>,
  now = new Date(),
): Date => addDays(dayAt(profile, new Date(now.getTime() - NOON)), -1)

/**
 * Finds the documents from the first day until tomorrow, because a travelling device can be a day
 * ahead. People can write any number of documents for later days.
 */
export const sinceDay = (days: Query, first: Date): Query =>
  days
    .where('date', '>=', dangerouslyStartOfDayUTC(first))
    .where('date', '<=', new Date(Date.now() + 2 * DAY))

/** Returns a test for the person's rest days since `first`. */
export async function findRestDays(
  profile: UserProfile,
  first: Date,
): Promise<(day: Date) => boolean> {
  const lights = userAt(profile.userUid).collection('traffic_lights')
  const off = lights.where('light', '==', TrafficLightColor.off)
  const { docs } = await sinceDay(off, first).select().get()
  const rested = new Set(docs.map(({ id }) => id))
  return day => rested.has(formatDateId(day)) || isRestDay(profile, day)
}
