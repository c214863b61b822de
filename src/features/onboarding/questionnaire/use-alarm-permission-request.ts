import { useRef } from 'react'
import { core } from '#/data/core'
import { ALARM_PERMISSION_DENIED } from '#/features/shell/push-registration'
import { inBackground } from '#/platform/background'
import { requestNotificationPermission } from '#/platform/notifications'
import { kvStorage } from '#/platform/storage'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { useAppStore } from '#/store/hooks'

const alarmSwitches = (isOn: boolean) => ({
  badgeUpgradeImminentAlarmEnabled: isOn,
  eveningAlarmEnabled: isOn,
  morningAlarmEnabled: isOn,
  reactionAlarmEnabled: isOn,
  routineAlarmEnabled: isOn,
  retentionAlarmEnabled: isOn,
  weekendAlarmEnabled: isOn,
  weeklyRetrospectAlarmEnabled: isOn,
  badgeDowngradeImminentAlarmEnabled: isOn,
})

/** Either button leads to the system's question, whose answer sets the profile's switches. */
export function useAlarmPermissionRequest(goOn: () => void) {
  const { getState } = useAppStore()
  const isAsking = useRef(false)

  return async (button: 'positive' | 'negative'): Promise<void> => {
    if (button === 'negative') kvStorage.set(ALARM_PERMISSION_DENIED, 'true')
    // A browser may ask so quietly that it is never answered: a second press goes on without.
    if (isAsking.current) return goOn()
    isAsking.current = true
    const isGranted = (await requestNotificationPermission().catch(() => null)) === 'granted'
    isAsking.current = false

    const userUid = getState().user.profile?.userUid
    if (userUid && (button === 'negative' || !isGranted))
      inBackground(core.user.updatePartial({ userUid, ...alarmSwitches(isGranted) }))
    trackEvent({
      eventName: EventNames.press_alarm_permission_system_button,
      data: { 'On-Off': isGranted ? 'On' : 'Off' },
    })
    trackEvent({ eventName: EventNames.press_alarm_permission_cta, data: { button } })
    goOn()
  }
}
