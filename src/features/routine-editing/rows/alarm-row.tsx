import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { getStringAssets } from '#/assets/strings'
import {
  type AlarmTime,
  alarmAt,
  formatAlarmTime,
  switchedOn,
  toDateWithTime,
} from '#/domain/routines/alarm-time'
import { readClockTime } from '#/domain/routines/routine-form'
import { mayNotify } from '#/features/routine-editing/alarm/may-notify'
import { useSoundAlarmPermission } from '#/features/routine-editing/alarm/use-sound-alarm-permission'
import { t } from '#/localization/translation'
import { mayReceivePush } from '#/platform/push'
import { hasSoundAlarms } from '#/platform/sound-alarm'
import { trackEvent } from '#/services/analytics'
import { formatAlarmOnOff } from '#/services/analytics-format'
import { EventNames } from '#/services/analytics-names'
import { notify } from '#/services/modality'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { useAppStore } from '#/store/hooks'
import { gray50, gray60, gray80 } from '#/ui/colors'
import { FormRow, RowLabel, RowLine } from '#/ui/form/form-components'
import { ArrowRightIcon } from '#/ui/icons'
import { MomentPicker, Switch } from '#/ui/inputs'
import { useKeyboardStatus } from '#/ui/keyboard-status'
import { Touchable } from '#/ui/touchable'
import { Paragraph2 } from '#/ui/typography'

/** The reminder settings in the form of a routine or to-do. */
export interface AlarmSettings extends AlarmTime {
  isAlarmEnabled: boolean
  /** Rings with a full-screen alarm instead of a push. */
  isSoundAlarm: boolean
}

interface AlarmSwitchProps {
  isAlarmEnabled: boolean
  onSwitchOff(): void
  onSwitchOn(): void
}

/** Turns the reminder on only if the app may send notifications. */
function AlarmSwitch({ isAlarmEnabled, onSwitchOff, onSwitchOn }: AlarmSwitchProps) {
  const press = async () => {
    if (isAlarmEnabled) onSwitchOff()
    else if (await mayNotify()) onSwitchOn()
    else return
    trackEvent({
      eventName: EventNames.press_routine_alarm_enabled,
      data: { 'On-Off': formatAlarmOnOff(!isAlarmEnabled) },
    })
  }
  return (
    <Switch
      aria-label={getStringAssets().ROUTINE_FORM.LABEL.ALARM_TIME}
      checked={isAlarmEnabled}
      onChange={press}
    />
  )
}

/** Shows the kind of reminder, and opens the choice between push and sound. */
const KindLine = ({ isSoundAlarm, onPress }: { isSoundAlarm: boolean; onPress(): void }) => (
  <FormRow style={styles.kind}>
    <Paragraph2 color={gray60} style={styles.description}>
      {t(
        isSoundAlarm
          ? 'ROUTINE_FORM_ROW_SOUND_ALARM_DESCRIPTION'
          : 'ROUTINE_FORM_ROW_PUSH_ALARM_DESCRIPTION',
      )}
    </Paragraph2>
    <Touchable hitSlop={12} onPress={onPress} style={styles.link}>
      <Paragraph2 color={gray80}>
        {t(isSoundAlarm ? 'ROUTINE_FORM_ROW_SOUND_ALARM_TEXT' : 'ROUTINE_FORM_ROW_PUSH_ALARM_TEXT')}
      </Paragraph2>
      <ArrowRightIcon width={16} height={16} fillColor={gray50} />
    </Touchable>
  </FormRow>
)

interface AlarmRowProps {
  alarm: AlarmSettings
  setAlarm(changes: Partial<AlarmSettings>): void
  /** The day of a to-do's reminder. Routines have none. */
  day?: Date
  /** Turns the reminder on when the form opens, as if the switch had been pressed. */
  isWanted?: boolean
  isPickerInitiallyOpen?: boolean
}

/** Hidden, with the line below it, if the reminder is off and this browser cannot receive push. */
export function AlarmRow({ alarm, setAlarm, day, isWanted, isPickerInitiallyOpen }: AlarmRowProps) {
  const store = useAppStore()
  const { isOpen: isKeyboardOpen } = useKeyboardStatus()
  const label = getStringAssets().ROUTINE_FORM.LABEL.ALARM_TIME
  const clock = formatAlarmTime(alarm.alarmTime ?? 0, alarm.alarmOffset)
  /** The stored or picked time. Switching off restores it, so that two presses leave no edit. */
  const [ownTime, setOwnTime] = useState<AlarmTime>(alarm)
  const [isOffered] = useState(() => mayReceivePush() || alarm.isAlarmEnabled)
  useSoundAlarmPermission(alarm.isSoundAlarm, setAlarm)
  const switchOn = () => {
    const named = readClockTime(store.getState().routineForm.occasion)
    setAlarm(switchedOn(named ? alarmAt(named) : alarm, day))
  }
  // biome-ignore lint/correctness/useExhaustiveDependencies: once, when the form opens
  useEffect(() => {
    if (isWanted && isOffered)
      mayNotify().then(isAllowed => {
        if (isAllowed) switchOn()
      })
  }, [])

  const chooseKind = () =>
    navigateTo(RouteName.AlarmSetting, {
      isSoundAlarm: alarm.isSoundAlarm,
      setIsSoundAlarm: isSoundAlarm => setAlarm({ isSoundAlarm }),
    })

  const pick = (time: Date) => {
    const picked = alarmAt(`${time.getHours()}:${time.getMinutes()}`)
    setOwnTime(picked)
    setAlarm(picked)
    if (isKeyboardOpen) return
    notify({
      text: t('ROUTINE_FORM_SCREEN_ALARM_TOAST_MESSAGE'),
      icon: 'PelkoPromiseIcon',
      delay: 2_000,
    })
  }

  if (!isOffered) return null
  return (
    <>
      <FormRow>
        <RowLabel>{label}</RowLabel>
        <View style={styles.controls}>
          {alarm.isAlarmEnabled && (
            <MomentPicker
              mode="time"
              aria-label={label}
              value={toDateWithTime(alarm)}
              text={clock}
              onPick={pick}
              isInitiallyOpen={isPickerInitiallyOpen}
            />
          )}
          <AlarmSwitch
            isAlarmEnabled={alarm.isAlarmEnabled}
            // Devices without sound alarms keep the kind, because it cannot be chosen there.
            onSwitchOff={() =>
              setAlarm({
                alarmTime: ownTime.alarmTime,
                alarmOffset: ownTime.alarmOffset,
                isAlarmEnabled: false,
                isSoundAlarm: !hasSoundAlarms && alarm.isSoundAlarm,
              })
            }
            onSwitchOn={() => {
              switchOn()
              if (hasSoundAlarms) chooseKind()
            }}
          />
        </View>
      </FormRow>
      {alarm.isAlarmEnabled && hasSoundAlarms && (
        <KindLine isSoundAlarm={alarm.isSoundAlarm} onPress={chooseKind} />
      )}
      <RowLine />
    </>
  )
}

const styles = StyleSheet.create({
  controls: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  kind: { minHeight: 0, paddingTop: 0, paddingBottom: 16 },
  description: { flexShrink: 1 },
  link: { flexDirection: 'row', alignItems: 'center', gap: 4 },
})
