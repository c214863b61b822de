/**
 * Handles messages that arrive while the app is in the background. Android can run this without a
 * window, so nothing here may depend on the store or the navigator.
 */
import { device } from '#/platform/device'
import { handleBackgroundPush } from '#/platform/push'
import type { PushMessage } from '#/platform/push-types'
import { amplitudeInstance, trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { initializeAmplitude } from '#/services/analytics-user'
import { pushEventProperties, readAnalyticsParams, readExtra } from './push-data'

async function receive(message: PushMessage): Promise<void> {
  // `modules/sound-alarm` rings for this reminder, and there is no notification to report.
  if (device.system === 'android' && readExtra(message)?.isSoundAlarm) return
  await initializeAmplitude()
  const params = readAnalyticsParams(message)
  if (!params || !message.notification) return
  await amplitudeInstance.setUserId(params.receiverUid ?? null)
  trackEvent({
    eventName: EventNames.receive_push_notification,
    data: pushEventProperties(message),
  })
}

/** Call before the root component is registered. */
export const setBackgroundMessaging = (): void => handleBackgroundPush(receive)
