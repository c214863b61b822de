import { useAtomValue } from 'jotai'
import { StyleSheet, Text, View } from 'react-native'
import { RoutineRecordStatus } from '#/domain/enums'
import { holds, type Period } from '#/domain/statistics/periods'
import type { RoutineMonthlyStatisticInfo } from '#/domain/statistics/routine-tables'
import { REST_OPACITY } from '#/features/statistics-diary/controls/colors'
import { describeDays, isColored } from '#/features/statistics-diary/controls/spoken-days'
import { fontFamilyAtom } from '#/localization/atoms'
import { t } from '#/localization/translation'
import { gray10, gray20, gray50, gray60, gray80, gray90, LIGHT_COLORS, white } from '#/ui/colors'
import { fontFace } from '#/ui/font-face'
import { CirclePercentIcon, RoundCheckFillIcon } from '#/ui/icons'
import { Headline5, Headline6 } from '#/ui/typography'
import {
  MONTHLY_ROUTINE_RECORD_VIEW_GAP as GAP,
  MONTHLY_ROUTINE_RECORD_VIEW_PADDING_HORIZONTAL as PADDING,
} from './monthly-grid'

interface MonthlyCardProps {
  card: RoutineMonthlyStatisticInfo
  month: Period
  today: Date
  color: string
  width: number
}

export function MonthlyCard({ card, month, today, color, width }: MonthlyCardProps) {
  const { title, data: weeks, successCount, successRatio } = card
  const font = fontFace(useAtomValue(fontFamilyAtom), 'Medium')
  const side = (width - 2 * PADDING - 6 * GAP) / 7
  const rate = `${Number.isFinite(successRatio) ? Math.round(100 * successRatio) : ' - '}%`
  const begun = weeks.flat().filter(({ date }) => date <= today)
  const spoken = [
    title,
    `${t('MONTHLY_STATISTIC_PANEL_SUCCESS_RATIO')} ${rate}`,
    describeDays(begun, day => String(day.getDate())),
  ]

  return (
    <View role="img" accessible aria-label={spoken.join('. ')} style={[styles.card, { width }]}>
      <Headline5 color={gray90} numberOfLines={1} textAlign="center">
        {title}
      </Headline5>
      <View style={styles.weeks}>
        {weeks.map((week, row) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: another month reuses the same cells
          <View key={row} style={styles.week}>
            {week.map(({ date, status }) => (
              // A month has hundreds of cells: each is one bare text.
              <Text
                key={date.getDay()}
                allowFontScaling={false}
                style={[
                  styles.cell,
                  { ...font, width: side, lineHeight: side },
                  date <= today &&
                    isColored(status) && { backgroundColor: color, color: LIGHT_COLORS.gray90 },
                  status === RoutineRecordStatus.rest && styles.rest,
                  !holds(month, date) && styles.outside,
                ]}
              >
                {date.getDate()}
              </Text>
            ))}
          </View>
        ))}
      </View>
      <View style={styles.footer}>
        <View style={styles.figure}>
          <CirclePercentIcon width={15} height={15} fillColor={gray50} />
          <Headline6 color={gray80}>{rate}</Headline6>
        </View>
        <View style={styles.line} />
        <View style={styles.figure}>
          <RoundCheckFillIcon width={15} height={15} fillColor={gray50} />
          <Headline6 color={gray80}>{successCount}</Headline6>
        </View>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  card: {
    gap: 10,
    paddingVertical: 16,
    paddingHorizontal: PADDING,
    borderRadius: 12,
    backgroundColor: white,
  },
  weeks: { gap: 4 },
  week: { flexDirection: 'row', gap: GAP },
  cell: {
    borderRadius: 3,
    overflow: 'hidden',
    fontSize: 9,
    textAlign: 'center',
    color: gray60,
    backgroundColor: gray10,
  },
  rest: { opacity: REST_OPACITY },
  outside: { opacity: 0 },
  footer: { flexDirection: 'row', alignItems: 'center' },
  figure: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 4 },
  line: { width: 1, height: 12, backgroundColor: gray20 },
})
