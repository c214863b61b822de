/**
 * Messages that arrive, mostly while the app is not in front. Android may start the script for one
 * without a window: nothing here may need the store or the navigator.
 */

import { NotificationType } from '#/domain/people/notifications'
import { formatAlarmTime } from '#/domain/routines/alarm-time'
import { getSettledLanguage } from '#/localization/language-choice'
import { loadTranslator } from '#/localization/translation'
import { inBackground } from '#/platform/background'
import { device } from '#/platform/device'
import { handleBackgroundPush, onPushInUse } from '#/platform/push'
import type { PushMessage } from '#/platform/push-types'
import { playSoundAlarm } from '#/platform/sound-alarm'
import { amplitudeInstance, trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { initializeAmplitude } from '#/services/analytics-user'
import { pushEventProperties, readAnalyticsParams, readExtra } from './push-data'

const alarmTypes = [
  NotificationType.HabitAlarm,
  NotificationType.Todo,
  NotificationType.RoutineAlarm,
]

/** Rings for an alarm that fills the screen; false for every other message. */
async function ring(message: PushMessage): Promise<boolean> {
  const { type, isSoundAlarm, title = '', alarmTime = 0 } = readExtra(message) ?? {}
  if (device.system !== 'android' || !isSoundAlarm || !type || !alarmTypes.includes(type))
    return false
  const t = await loadTranslator(getSettledLanguage())
  const stopLabel = t('SOUND_ALARM_STOP_BUTTON_LABEL')
  return playSoundAlarm(title, formatAlarmTime(alarmTime), type, stopLabel)
}

async function receive(message: PushMessage): Promise<void> {
  if (await ring(message)) return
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
export function setBackgroundMessaging(): void {
  handleBackgroundPush(receive)
  // Who asked for a loud reminder hears it in the app as well.
  onPushInUse(message => inBackground(ring(message), 'ring'))
}
