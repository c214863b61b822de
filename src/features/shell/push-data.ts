/** What the cloud's push messages carry for the app. */
import { safeParseJSON } from '#/domain/json'
import type { PushMessage } from '#/platform/push-types'
import { unlessSecret } from '#/services/analytics-format'

interface PushNotificationExtra {
  /** The route to open, and whose home it is when that is somebody's. */
  navigationRoute?: string
  userUid?: string
  isEndOfMonthModalOpen?: boolean
  /** Of a reminder that fills an Android phone's screen. */
  isSoundAlarm?: boolean
  /** Of a private item's reminder. */
  isSecret?: boolean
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
  const isSecret = readExtra(message)?.isSecret === true
  return {
    Type: params?.Type ?? 'alert',
    ...unlessSecret({ isSecret }, { Title: notification.title, SubTitle: notification.body }),
    SentAt: params?.SentAt ?? '',
  }
}
