import { useAtomValue } from 'jotai'
import { StyleSheet, View } from 'react-native'
import { addDays, dayNumber, daysBetween, formatDateId } from '#/domain/dates'
import type { Language } from '#/domain/language'
import { TrafficLightColor } from '#/domain/lights/traffic-light'
import { languageAtom } from '#/localization/atoms'
import { getDayOfWeek } from '#/localization/date-formats'
import type { TrafficLightButton } from '#/store/slices/traffic-light'
import { MobileTrafficLight } from '#/ui/traffic-light'

/** Shows the days until the lights are known, so that only the colours change later. */
const makeUnlitWeek = (weekStartDate: Date, language: Language): TrafficLightButton[] =>
  daysBetween(weekStartDate, addDays(weekStartDate, 6)).map(date => {
    const dateId = formatDateId(date)
    return {
      key: dateId,
      dateDisplay: dateId,
      dayOfWeek: getDayOfWeek(dateId, language),
      dayDisplay: String(date.getDate()),
      light: TrafficLightColor.empty,
      dayRatio: 0,
      greenLightSuccessRatio: 1,
      isContentEmpty: true,
    }
  })

interface TrafficLightWeekPageProps {
  weekStartDate: Date
  selectedDate: Date
  today?: Date
  language?: Language
  buttons?: TrafficLightButton[]
  onPressDay(day: Date): void
}

export function TrafficLightWeekPage({
  weekStartDate,
  selectedDate,
  today,
  language,
  buttons,
  onPressDay,
}: TrafficLightWeekPageProps) {
  const ownLanguage = useAtomValue(languageAtom)
  return (
    <View style={styles.page}>
      <MobileTrafficLight
        dateButtons={buttons ?? makeUnlitWeek(weekStartDate, language ?? ownLanguage)}
        selectedIndex={dayNumber(selectedDate) - dayNumber(weekStartDate)}
        today={today}
        onDateButtonPress={index => onPressDay(addDays(weekStartDate, index))}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  page: { paddingHorizontal: 12 },
})
