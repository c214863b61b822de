/** The panels that replace the keyboard in the quick form. */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { DayOfTheWeek } from '#/domain/language'
import { type AlarmTime, alarmAt, toDateWithTime } from '#/domain/routines/alarm-time'
import { t } from '#/localization/translation'
import { useAppSelector } from '#/store/hooks'
import { ActionButton } from '#/ui/buttons'
import { Calendar, MonthHeader, useCalendar } from '#/ui/calendar'
import { TimeWheel } from '#/ui/inputs/time-wheels'

/**
 * Shows a month calendar for choosing a day. The month on view is separate state that starts at
 * the given date, so browsing to another month does not change the selected day. Only a press on a
 * day calls onPick.
 */
export function DayPanel({ date, onPick }: { date: Date; onPick(day: Date): void }) {
  const weekStartsOn = useAppSelector(
    ({ user }) => user.profile?.weekStartsOn ?? DayOfTheWeek.Monday,
  )
  const [month, setMonth] = useState(date)
  // getMonth counts from 0, so 1 is added: March is 2 there and is passed as 3.
  const { weeks } = useCalendar(month.getFullYear(), month.getMonth() + 1, weekStartsOn)
  return (
    <>
      <MonthHeader month={month} onChange={setMonth} />
      <Calendar
        weeks={weeks}
        weekStartsOn={weekStartsOn}
        selectedDate={date}
        onPressDay={onPick}
        style={styles.calendar}
      />
    </>
  )
}

/**
 * The panel keeps no draft of its own. The caller holds the alarm and must pass the changed value
 * back for the wheel to follow.
 */
interface TimePanelProps {
  alarm: AlarmTime
  onChange(alarm: AlarmTime): void
  onSwitchOff(): void
  onDone(): void
}

/**
 * Each turn of the wheel is reported at once, so the confirm button has nothing left to save and
 * only calls onDone. The hour and minute are joined without padding: 9:05 reaches alarmAt as
 * "9:5".
 */
export const TimePanel = ({ alarm, onChange, onSwitchOff, onDone }: TimePanelProps) => (
  <>
    <TimeWheel
      value={toDateWithTime(alarm)}
      onChange={time => onChange(alarmAt(`${time.getHours()}:${time.getMinutes()}`))}
    />
    <View style={styles.buttons}>
      <ActionButton
        kind="plain"
        label={t('QUICK_TODO_FORM_ALARM_CANCEL_BUTTON_TITLE')}
        onPress={onSwitchOff}
      />
      <ActionButton label={t('QUICK_TODO_FORM_ALARM_CONFIRM_BUTTON_TITLE')} onPress={onDone} />
    </View>
  </>
)

const styles = StyleSheet.create({
  // Fits six weeks, so that the month arrows do not move.
  calendar: { minHeight: 330 },
  buttons: { flexDirection: 'row', gap: 8, paddingTop: 8, paddingHorizontal: 20 },
})
