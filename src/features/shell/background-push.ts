/**
 * Messages that arrive while the app is not in front. Android may start the script for one without a
 * window: nothing here may need the store or the navigator.
 */
import { device } from '#/platform/device'
import { handleBackgroundPush } from '#/platform/push'
import type { PushMessage } from '#/platform/push-types'
import { amplitudeInstance, trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { initializeAmplitude } from '#/services/analytics-user'
import { pushEventProperties, readAnalyticsParams, readExtra } from './push-data'

async function receive(message: PushMessage): Promise<void> {
  // It rings by itself (`modules/sound-alarm`), and is no message to be read.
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
