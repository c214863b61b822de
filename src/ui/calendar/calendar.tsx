/*
 * Draws weeks as rows of round day buttons below a `WeekdayRow`. It keeps no state: the weeks come
 * ready from the caller, and a press hands the day's date to `onPressDay`. The marked day is the
 * one on the same calendar day as `selectedDate`, whatever the time of day.
 */
import { isSameDay } from 'date-fns/isSameDay'
import { useAtomValue } from 'jotai'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import type { DayOfTheWeek, Language } from '#/domain/language'
import { languageAtom } from '#/localization/atoms'
import { formatLocaleDateString } from '#/localization/date-formats'
import { getWindowSize } from '#/platform/window'
import { gray50, gray80, routineGreen60, white } from '#/ui/colors'
import { Touchable } from '#/ui/touchable'
import { Paragraph3 } from '#/ui/typography'
import type { CalendarDay } from './month-weeks'
import { WeekdayRow } from './weekday-row'

/**
 * Serves both as the calendar's side padding and as the amount by which a day is narrower than a
 * seventh of the width.
 */
const PADDING = 22.5
/**
 * A window 375 wide gives about 31.1, and one of 400 or more gives about 34.6. The size is worked
 * out once, when the module loads, so a later change of the window does not alter it.
 */
const DAY_SIZE = Math.min(400, getWindowSize().width) / 7 - PADDING

interface DayButtonProps {
  day: CalendarDay
  language: Language
  isSelected: boolean
  onPress(date: Date): void
}

/**
 * A bare number says little to a screen reader, so the text is announced as the full date. Being
 * selected wins over being active for the text colour: white, then gray80, then gray50. The
 * selected style is applied last, so today keeps its border when it is also selected.
 */
const DayButton = ({ day, language, isSelected, onPress }: DayButtonProps) => (
  <Touchable
    aria-pressed={isSelected}
    aria-current={day.isToday ? 'date' : undefined}
    hitSlop={8}
    onPress={() => onPress(day.date)}
    style={[styles.day, day.isToday && styles.today, isSelected && styles.selected]}
  >
    <Paragraph3
      role="img"
      aria-label={formatLocaleDateString(day.date, 'dateStyle_full', language)}
      color={isSelected ? white : day.isActive ? gray80 : gray50}
      fontWeight={isSelected || day.isToday ? '600' : 'normal'}
    >
      {day.day}
    </Paragraph3>
  </Touchable>
)

interface CalendarProps {
  weeks: CalendarDay[][]
  weekStartsOn: DayOfTheWeek
  /**
   * If this date is not among `weeks`, no day is marked.
   */
  selectedDate: Date
  onPressDay(date: Date): void
  style?: StyleProp<ViewStyle>
}

export function Calendar({ weeks, weekStartsOn, selectedDate, onPressDay, style }: CalendarProps) {
  const language = useAtomValue(languageAtom)
  // Weeks are keyed by the time of their first day and days by their own, so a date may occur only
  // once within a week, and no two weeks may start on the same date.
  return (
    <View style={[styles.calendar, style]}>
      <WeekdayRow weekStartsOn={weekStartsOn} />
      {weeks.map(week => (
        <View key={week[0]?.date.getTime()} style={styles.week}>
          {week.map(day => (
            <DayButton
              key={day.date.getTime()}
              day={day}
              language={language}
              isSelected={isSameDay(day.date, selectedDate)}
              onPress={onPressDay}
            />
          ))}
        </View>
      ))}
    </View>
  )
}

/**
 * Half of `DAY_SIZE` as the radius turns the square into a circle. The days leave part of each row
 * free, and `space-around` spreads that rest evenly around them.
 */
const styles = StyleSheet.create({
  calendar: { paddingHorizontal: PADDING },
  week: { flexDirection: 'row', justifyContent: 'space-around', marginVertical: 10 },
  day: {
    width: DAY_SIZE,
    height: DAY_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: DAY_SIZE / 2,
    backgroundColor: white,
  },
  today: { borderWidth: 1, borderColor: routineGreen60 },
  selected: { backgroundColor: routineGreen60 },
})
