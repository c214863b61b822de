import { alarmSwitches } from '#/domain/people/notifications'
import { changeProfile } from './change-profile'
import type { AppStore } from './create-store'

type AlarmSwitch = (typeof alarmSwitches)[number]

/** Turns kinds of messages on or off, by default all of them. */
export function switchAlarms(
  store: AppStore,
  isOn: boolean,
  switches: readonly AlarmSwitch[] = alarmSwitches,
): void {
  const { profile } = store.getState().user
  // "Maybe later" in the questionnaire used to turn off weekend reminders and this switch, which
  // nothing else turns off.
  const isMutedUnasked = isOn && profile?.badgeUpgradeImminentAlarmEnabled === false
  const changes = {
    ...Object.fromEntries(switches.map(name => [name, isOn])),
    ...(isMutedUnasked && { badgeUpgradeImminentAlarmEnabled: true, weekendAlarmEnabled: true }),
  }
  if (Object.keys(changes).some(name => profile?.[name as AlarmSwitch] !== isOn))
    changeProfile(store, changes)
}
