/** What the cloud's push messages carry for the app. */
import { safeParseJSON } from '#/domain/json'
import type { NotificationType } from '#/domain/people/notifications'
import type { PushMessage } from '#/platform/push-types'

interface PushNotificationExtra {
  type?: NotificationType
  /** The route to open, and whose home it is when that is somebody's. */
  navigationRoute?: string
  userUid?: string
  isEndOfMonthModalOpen?: boolean
  /** An alarm's name, whether it fills the screen, and its minute of the UTC day. */
  title?: string
  isSoundAlarm?: boolean
  alarmTime?: number
}

interface PushAnalyticsParams {
  Type?: string
  SentAt?: string
  receiverUid?: string
}

export const readExtra = ({ data }: PushMessage) =>
  safeParseJSON<PushNotificationExtra>(data?.extra)

export const readAnalyticsParams = ({ data }: PushMessage) =>
  safeParseJSON<PushAnalyticsParams>(data?.amplitudeEventParams)

export function pushEventProperties(message: PushMessage): Record<string, unknown> {
  const { data, notification } = message
  if (!data?.amplitudeEventParams || !notification) return {}
  const params = readAnalyticsParams(message)
  return {
    Type: params?.Type ?? 'alert',
    Title: notification.title,
    SubTitle: notification.body,
    SentAt: params?.SentAt ?? '',
  }
}
