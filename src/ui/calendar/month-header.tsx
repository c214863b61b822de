import { addMonths } from 'date-fns/addMonths'
import { useAtomValue } from 'jotai'
import { StyleSheet, View } from 'react-native'
import { capitalize } from '#/domain/texts'
import { languageAtom } from '#/localization/atoms'
import { formatLocaleDateString } from '#/localization/date-formats'
import { t } from '#/localization/translation'
import { gray80 } from '#/ui/colors'
import { ArrowLeftIcon, ArrowRightIcon } from '#/ui/icons'
import { Touchable } from '#/ui/touchable'
import { Headline4 } from '#/ui/typography'

export function MonthHeader({ month, onChange }: { month: Date; onChange(month: Date): void }) {
  const language = useAtomValue(languageAtom)
  return (
    <View style={styles.header}>
      <Touchable
        aria-label={t('COMMON_PREVIOUS_MONTH')}
        onPress={() => onChange(addMonths(month, -1))}
        style={styles.arrow}
      >
        <ArrowLeftIcon width={24} height={24} fillColor={gray80} />
      </Touchable>
      <Headline4 aria-live="polite">
        {capitalize(formatLocaleDateString(month, 'numeric_year_long_month', language))}
      </Headline4>
      <Touchable
        aria-label={t('COMMON_NEXT_MONTH')}
        onPress={() => onChange(addMonths(month, 1))}
        style={styles.arrow}
      >
        <ArrowRightIcon width={24} height={24} fillColor={gray80} />
      </Touchable>
    </View>
  )
}

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 12,
  },
  arrow: { padding: 12 },
})
