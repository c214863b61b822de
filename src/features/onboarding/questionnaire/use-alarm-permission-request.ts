import { useRef } from 'react'
import { ALARM_PERMISSION_DENIED } from '#/features/shell/push-registration'
import { requestNotificationPermission } from '#/platform/notifications'
import { kvStorage } from '#/platform/storage'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { switchAllAlarms } from '#/store/change-profile'
import { useAppStore } from '#/store/hooks'

/** Both buttons open the system's prompt, whose answer sets the profile's reminder switches. */
export function useAlarmPermissionRequest(goOn: () => void) {
  const store = useAppStore()
  const isAsking = useRef(false)

  return async (button: 'positive' | 'negative'): Promise<void> => {
    if (button === 'negative') kvStorage.set(ALARM_PERMISSION_DENIED, 'true')
    // Browsers can hide the prompt, so a second press continues without an answer.
    if (isAsking.current) return goOn()
    isAsking.current = true
    const isGranted = (await requestNotificationPermission().catch(() => null)) === 'granted'
    isAsking.current = false

    if (button === 'negative' || !isGranted) switchAllAlarms(store, isGranted)
    trackEvent({
      eventName: EventNames.press_alarm_permission_system_button,
      data: { 'On-Off': isGranted ? 'On' : 'Off' },
    })
    trackEvent({ eventName: EventNames.press_alarm_permission_cta, data: { button } })
    goOn()
  }
}
