/** The data that the cloud sends with a push message. */
import { safeParseJSON } from '#/domain/json'
import type { PushMessage } from '#/platform/push-types'
import { unlessSecret } from '#/services/analytics-format'

interface PushNotificationExtra {
  /** The route to open, and the person if it is somebody's home. */
  navigationRoute?: string
  userUid?: string
  isEndOfMonthModalOpen?: boolean
  /** For a reminder that fills the screen of an Android phone. */
  isSoundAlarm?: boolean
  /** For the reminder of a private item. */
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
