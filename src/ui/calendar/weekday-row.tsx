import { useAtomValue } from 'jotai'
import { StyleSheet, View } from 'react-native'
import type { DayOfTheWeek } from '#/domain/language'
import { languageAtom } from '#/localization/atoms'
import { getWeekFormattedDayOfTheWeek } from '#/localization/date-formats'
import { gray70 } from '#/ui/colors'
import { Paragraph4 } from '#/ui/typography'

/** The weekday names above a month. Screen readers read out the full date of each day instead. */
export const WeekdayRow = ({ weekStartsOn }: { weekStartsOn: DayOfTheWeek }) => (
  <View aria-hidden style={styles.row}>
    {getWeekFormattedDayOfTheWeek(weekStartsOn, useAtomValue(languageAtom)).map(name => (
      <Paragraph4
        key={name}
        color={gray70}
        textAlign="center"
        numberOfLines={1}
        style={styles.name}
      >
        {name}
      </Paragraph4>
    ))}
  </View>
)

const styles = StyleSheet.create({
  row: { flexDirection: 'row', paddingVertical: 8 },
  name: { flex: 1 },
})
