/** Which day it is for a person, wherever the server stands. */

import {
  addDays,
  dangerouslyStartOfDayLocal,
  dangerouslyStartOfDayUTC,
  formatDateId,
} from '#/domain/dates'
import { isRestDay } from '#/domain/lights/daily-light'
import { TrafficLight, TrafficLightColor } from '#/domain/lights/traffic-light'
import type { UserProfile } from '#/domain/people/user-profile'
import { list, userAt } from './records'

const MINUTE = 60_000
const NOON = 12 * 60 * MINUTE

export const dayAt = (
  { timezoneOffset }: Pick<UserProfile, 'timezoneOffset'>,
  moment: Date,
): Date => dangerouslyStartOfDayLocal(new Date(moment.getTime() - timezoneOffset * MINUTE))

/** The last day that can no longer turn green: until noon of the next one there is still time. */
export const lastClosedDay = (
  profile: Pick<UserProfile, 'timezoneOffset'>,
  now = new Date(),
): Date => addDays(dayAt(profile, new Date(now.getTime() - NOON)), -1)

/** A test for the days that the person rested, from the first day on. */
export async function findRestDays(
  profile: UserProfile,
  first: Date,
): Promise<(day: Date) => boolean> {
  const off = await list(
    TrafficLight,
    userAt(profile.userUid)
      .collection('traffic_lights')
      .where('light', '==', TrafficLightColor.off)
      .where('date', '>=', dangerouslyStartOfDayUTC(first)),
  )
  const rested = new Set(off.map(({ date }) => formatDateId(date)))
  return day => rested.has(formatDateId(day)) || isRestDay(profile, day)
}
