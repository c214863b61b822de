/*
 * Draws one routine's month as a card: the title, a calendar grid of small day boxes, then the
 * success rate and success count. The width comes from the parent, and the side of a day box is
 * derived from it so that seven boxes and six gaps fill a row. The grid has no week rows of its
 * own: the days form one wrapping list, and the indent of the first day pushes the rest into their
 * weekday columns. For a screen reader the card is a single image with one spoken label.
 */
import { useAtomValue } from 'jotai'
import { StyleSheet, Text, View } from 'react-native'
import { RoutineRecordStatus } from '#/domain/enums'
import { holds, type Period } from '#/domain/statistics/periods'
import type { RoutineMonthlyStatisticInfo } from '#/domain/statistics/routine-tables'
import { REST_OPACITY } from '#/features/statistics-diary/controls/colors'
import { describeDays, isColored } from '#/features/statistics-diary/controls/spoken-days'
import { fontFamilyAtom } from '#/localization/atoms'
import { t } from '#/localization/translation'
import {
  gray10,
  gray20,
  gray50,
  gray60,
  gray80,
  gray90,
  LIGHT_COLORS,
  ownColors,
  white,
} from '#/ui/colors'
import { fontFace } from '#/ui/font-face'
import { RoundCheckFillIcon } from '#/ui/icons'
import { CirclePercentIcon } from '#/ui/icons/later'
import { Headline5, Headline6 } from '#/ui/typography'
import {
  MONTHLY_ROUTINE_RECORD_VIEW_GAP as GAP,
  MONTHLY_ROUTINE_RECORD_VIEW_PADDING_HORIZONTAL as PADDING,
} from './monthly-grid'

interface DayProps {
  number: number
  /**
   * Undefined leaves the box in its gray default, which happens for days after today and for
   * statuses that are not colored.
   */
  color: string | undefined
  isRest: boolean
  /**
   * Left margin in points. Nonzero for the first day of the month at most, and zero when that day
   * is a Sunday.
   */
  indent: number
  /**
   * Used as both width and line height, which makes the text box square and centers the number
   * vertically.
   */
  side: number
  /**
   * Read once by the card and passed down, so that the day boxes need no atom subscription each.
   */
  fontFamily: string
}

/** A single plain text, because a screen renders hundreds of days. */
const Day = ({ number, color, isRest, indent, side, fontFamily }: DayProps) => (
  <Text
    allowFontScaling={false}
    style={[
      styles.day,
      { ...fontFace(fontFamily, 'Medium'), width: side, lineHeight: side, marginLeft: indent },
      !!color && { backgroundColor: color, color: LIGHT_COLORS.gray90 },
      isRest && styles.rest,
    ]}
  >
    {number}
  </Text>
)

interface MonthlyCardProps {
  card: RoutineMonthlyStatisticInfo
  month: Period
  today: Date
  color: string
  width: number
}

export function MonthlyCard({ card, month, today, color, width }: MonthlyCardProps) {
  const { title, data: weeks, successCount, successRatio } = card
  const fontFamily = useAtomValue(fontFamilyAtom)
  // Rounded down, so that the seventh day never wraps.
  const side = Math.floor((8 * (width - 2 * PADDING - 6 * GAP - 0.1)) / 7) / 8
  // A ratio of 0.666 shows as "67%", and one that is not a finite number shows as " - %".
  const rate = `${Number.isFinite(successRatio) ? Math.round(100 * successRatio) : ' - '}%`
  // The weeks can include days of the neighboring months. Dropping them makes the first remaining
  // day the one that carries the indent, so the days must be in date order.
  const days = weeks.flat().filter(({ date }) => holds(month, date))
  // Days after today are still drawn, but they are left out of the spoken label.
  const begun = days.filter(({ date }) => date <= today)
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
      <View style={styles.days}>
        {days.map(({ date, status }, index) => (
          <Day
            key={date.getDate()}
            number={date.getDate()}
            color={date <= today && isColored(status) ? color : undefined}
            isRest={status === RoutineRecordStatus.rest}
            indent={index === 0 ? date.getDay() * (side + GAP) : 0}
            side={side}
            fontFamily={fontFamily}
          />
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

/**
 * GAP and PADDING also enter the calculation of the box side, so a change made only here would
 * make the seventh day wrap or leave a wider margin.
 */
const styles = StyleSheet.create({
  card: {
    gap: 10,
    paddingVertical: 16,
    paddingHorizontal: PADDING,
    borderRadius: 12,
    backgroundColor: white,
  },
  days: { flexDirection: 'row', flexWrap: 'wrap', columnGap: GAP, rowGap: 4 },
  day: {
    ...ownColors,
    borderRadius: 3,
    overflow: 'hidden',
    fontSize: 9,
    textAlign: 'center',
    color: gray60,
    backgroundColor: gray10,
  },
  rest: { opacity: REST_OPACITY },
  footer: { flexDirection: 'row', alignItems: 'center' },
  figure: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 4 },
  line: { width: 1, height: 12, backgroundColor: gray20 },
})
