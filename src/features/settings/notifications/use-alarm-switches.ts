/*
 * Turns the fields of the user's profile into switches, each with a checked flag and an onChange
 * without arguments. The profile in the store is the only state: a press writes the opposite of
 * the rendered value, and the new profile then flips the switch. The master switch and the alarm
 * kinds ask for the notification permission first, whereas the weekend and marketing switches
 * write at once. Without a profile, the alarm fields count as off.
 */
import { alarmSwitches } from '#/domain/people/notifications'
import { mayNotify } from '#/features/routine-editing/alarm/may-notify'
import { formatLocaleDateString } from '#/localization/date-formats'
import { getCurrentLanguage, t } from '#/localization/translation'
import { inBackground } from '#/platform/background'
import { identifyUserProperty, trackEvent } from '#/services/analytics'
import { formatAlarmOnOff, formatBoolean } from '#/services/analytics-format'
import { EventNames, UserProperty } from '#/services/analytics-names'
import { notify } from '#/services/modality'
import { changeProfile, switchAllAlarms } from '#/store/change-profile'
import { useAppSelector, useAppStore } from '#/store/hooks'

/**
 * The keys are names of profile fields, and AlarmKind is derived from them. A new kind therefore
 * can't be added without its event.
 */
const kindEvents = {
  morningAlarmEnabled: EventNames.morning_alarm_enabled,
  eveningAlarmEnabled: EventNames.evening_alarm_enabled,
  routineAlarmEnabled: EventNames.routine_alarm_enabled,
  badgeDowngradeImminentAlarmEnabled: EventNames.badge_downgrade_imminent_alarm_enabled,
  retentionAlarmEnabled: EventNames.retention_alarm_enabled,
  reactionAlarmEnabled: EventNames.reaction_alarm_enabled,
}

/**
 * The name selects both the event and the user property of a channel, and the text is the middle
 * part of its toast's translation key. With "as const" they remain literals, so the compiler can
 * check the composed keys.
 */
const channels = {
  appPushEnabled: { name: 'app_push_enabled', text: 'APP_PUSH' },
  smsEnabled: { name: 'sms_enabled', text: 'SMS' },
  emailEnabled: { name: 'email_enabled', text: 'EMAIL' },
} as const

export type AlarmKind = keyof typeof kindEvents
export type MarketingChannel = keyof typeof channels

const trackSwitch = (eventName: string, isOn: boolean) =>
  trackEvent({ eventName, data: { 'On-Off': formatAlarmOnOff(isOn) } })

/** Switching off needs no permission, because another device may still show notifications. */
async function withPermission(isOn: boolean, change: () => void): Promise<void> {
  // Switching off ends at the first operand, so no permission dialog can appear then. Switching on
  // waits for the answer, and after a refusal the change is not made and the switch stays off.
  const isAllowed =
    !isOn ||
    (await mayNotify({
      title: t('ALARM_PERMISSION_REQUEST_MODAL_TITLE'),
      body: t('ALARM_PERMISSION_REQUEST_MODAL_CONTENT'),
      negativeButtonLabel: t('ALARM_PERMISSION_REQUEST_MODAL_NEGATIVE_BUTTOON_LABEL'),
      positiveButtonLabel: t('ALARM_PERMISSION_REQUEST_MODAL_POSITIVE_BUTTOON_LABEL'),
    }))
  if (isAllowed) change()
}

export function useAlarmSwitches() {
  const store = useAppStore()
  const profile = useAppSelector(({ user }) => user.profile)
  // One active alarm is enough to show the master switch as on. With a single alarm on, a press
  // switches all of them off, and only the next press switches them all on.
  const isAnyOn = alarmSwitches.some(field => profile?.[field])
  const isMuted = !profile?.weekendAlarmEnabled

  const master = {
    checked: isAnyOn,
    onChange: () => inBackground(withPermission(!isAnyOn, () => switchAllAlarms(store, !isAnyOn))),
  }

  const weekendMute = {
    checked: isMuted,
    onChange() {
      // The profile stores the opposite of what the switch shows. The old isMuted is thus already
      // the new value: when muted, true is written and the weekend alarms are on again.
      changeProfile(store, { weekendAlarmEnabled: isMuted })
      trackSwitch(EventNames.weekend_alarm_enabled, !isMuted)
    },
  }

  // The value of checked is fixed at the render, so an answer to the permission dialog that comes
  // late still applies the change the user asked for.
  function kind(field: AlarmKind) {
    const checked = Boolean(profile?.[field])
    const change = () => {
      changeProfile(store, { [field]: !checked })
      trackSwitch(kindEvents[field], !checked)
    }
    return { checked, onChange: () => inBackground(withPermission(!checked, change)) }
  }

  // Marketing consent is not bound to the device's permission, so this handler runs directly. It
  // also updates a user property besides the event, and confirms the choice with today's date.
  function marketing(field: MarketingChannel) {
    const checked = Boolean(profile?.[field])
    const { name, text } = channels[field]
    const onChange = () => {
      changeProfile(store, { [field]: !checked })
      trackSwitch(EventNames[name], !checked)
      identifyUserProperty({ set: { [UserProperty[name]]: formatBoolean(!checked) } })
      const date = formatLocaleDateString(new Date(), 'dateStyle_long', getCurrentLanguage())
      // The keys name the previous state: "AGREED" is the text for a refusal.
      const key = `ALARM_MARKETING_${text}_${checked ? 'AGREED' : 'REFUSED'}_TOAST_TEXT` as const
      notify({ icon: 'PelkoWarnIcon', text: t(key, { date }), delay: 2_000 })
    }
    return { checked, onChange }
  }

  return { master, weekendMute, kind, marketing }
}
