/** What the cloud's push messages carry for the app. */
import { safeParseJSON } from '#/domain/json'
import type { PushMessage } from '#/platform/push-types'

interface PushNotificationExtra {
  /** The route to open, and whose home it is when that is somebody's. */
  navigationRoute?: string
  userUid?: string
  isEndOfMonthModalOpen?: boolean
  /** Of a reminder that fills an Android phone's screen. */
  isSoundAlarm?: boolean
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

/** Not its words: a reminder's are the person's own. */
export function pushEventProperties(message: PushMessage): { Type?: string; SentAt?: string } {
  const params = readAnalyticsParams(message)
  return params ? { Type: params.Type ?? 'alert', SentAt: params.SentAt ?? '' } : {}
}
