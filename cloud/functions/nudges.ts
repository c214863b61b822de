import { formatDateId } from '#/domain/dates'
import { TrafficLightColor } from '#/domain/lights/traffic-light'
import type { Notification } from '#/domain/people/notifications'
import { dayAt } from '#/domain/people/person-day'
import type { UserProfile } from '#/domain/people/user-profile'
import { userAt } from './records'

/** In milliseconds. */
export const NUDGE_LIFETIME = 10 * 60_000

/**
 * Whether one more record can still change today's light. A nudge that was created offline can
 * arrive too late. Its age is checked as well, because the new light can arrive after the nudge.
 */
export async function isStillTrue(
  { createdAt, extra }: Notification,
  receiver: UserProfile,
  arrivedAt: Date,
): Promise<boolean> {
  if (arrivedAt.getTime() - createdAt.getTime() > NUDGE_LIFETIME) return false
  const day = formatDateId(dayAt(receiver, createdAt))
  const stored = await userAt(receiver.userUid).collection('traffic_lights').doc(day).get()
  return ![TrafficLightColor.green, extra.light].includes(stored.get('light'))
}
