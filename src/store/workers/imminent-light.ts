import { core } from '#/data/core'
import { startOfDay } from '#/domain/dates'
import type { DayLightResult } from '#/domain/lights/daily-light'
import {
  REACHED_COUNT_WORDING,
  WORDING_COUNT,
  wordImminentLight,
} from '#/domain/lights/imminent-light'
import { TrafficLightColor } from '#/domain/lights/traffic-light'
import { Notification, NotificationType } from '#/domain/people/notifications'
import type { UserProfile } from '#/domain/people/user-profile'
import { translate } from '#/localization/translation'

async function countReached(light: TrafficLightColor): Promise<number | null> {
  const today = await core.globalStatistics.getByDate(startOfDay(new Date()))
  if (!today) return null
  return light === TrafficLightColor.green ? today.greenLightCount : today.yellowLightCount
}

/** Sends this user a push message that one more record changes today's light. */
export async function sendImminentLightNotification(
  light: TrafficLightColor.green | TrafficLightColor.yellow,
  { userUid, nickname, createdAt }: UserProfile,
  { validRecords }: DayLightResult,
): Promise<void> {
  const variant = Math.floor(Math.random() * WORDING_COUNT)
  const reachedCount = variant === REACHED_COUNT_WORDING ? await countReached(light) : null
  const { title, content, values } = wordImminentLight(light, variant, {
    nickname,
    userCreatedAt: createdAt,
    reachedCount,
    validRecords,
  })
  const now = new Date()
  await core.notification.create(
    new Notification({
      // The message goes to this user, so it is in the language of the app.
      title: translate(title, values),
      content: translate(content, values),
      to: userUid,
      from: null,
      // The cloud sends it only if the day does not have this light yet.
      extra: { light },
      isRead: false,
      silent: false,
      visible: false,
      type: NotificationType.Alert,
      createdAt: now,
      updatedAt: now,
    }),
  )
}
