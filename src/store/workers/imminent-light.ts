import { core } from '#/data/core'
import type { DayLightResult } from '#/domain/daily-light'
import { startOfDay } from '#/domain/dates'
import { REACHED_COUNT_WORDING, WORDING_COUNT, wordImminentLight } from '#/domain/imminent-light'
import { Notification, NotificationType } from '#/domain/notifications'
import { TrafficLightColor } from '#/domain/traffic-light'
import type { UserProfile } from '#/domain/user-profile'

async function countReached(light: TrafficLightColor): Promise<number | null> {
  const today = await core.globalStatistics.getByDate(startOfDay(new Date()))
  if (!today) return null
  return light === TrafficLightColor.green ? today.greenLightCount : today.yellowLightCount
}

/** Asks the server to push a nudge: one more record, and today's light changes. */
export async function sendImminentLightNotification(
  light: TrafficLightColor.green | TrafficLightColor.yellow,
  { userUid, nickname, createdAt }: UserProfile,
  { validRecords }: DayLightResult,
): Promise<void> {
  const variant = Math.floor(Math.random() * WORDING_COUNT)
  const reachedCount = variant === REACHED_COUNT_WORDING ? await countReached(light) : null
  const now = new Date()
  await core.notification.create(
    new Notification({
      ...wordImminentLight(light, variant, {
        nickname,
        userCreatedAt: createdAt,
        reachedCount,
        validRecords,
      }),
      to: userUid,
      from: null,
      extra: {},
      isRead: false,
      silent: false,
      visible: false,
      type: NotificationType.Alert,
      createdAt: now,
      updatedAt: now,
    }),
  )
}
