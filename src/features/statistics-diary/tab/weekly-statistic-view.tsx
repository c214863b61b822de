/*
 * Draws a week as a card with one line per routine, a title and a square for each day, followed by
 * a card with three counts. The weekday names come from the first routine's days, so the routines
 * must cover the same days in the same order. Each line is one image for a screen reader, and the
 * row of weekday names is hidden from it.
 */
import { StyleSheet, View } from 'react-native'
import { RoutineRecordStatus } from '#/domain/enums'
import type { RoutineWeeklyStatisticInfo } from '#/domain/statistics/routine-tables'
import { capitalize } from '#/domain/texts'
import { getRoutineColor, REST_OPACITY } from '#/features/statistics-diary/controls/colors'
import { describeDays, isColored } from '#/features/statistics-diary/controls/spoken-days'
import { useFormatDate } from '#/features/statistics-diary/controls/use-format-date'
import { t } from '#/localization/translation'
import { gray10, gray70, gray90, ownColors, white } from '#/ui/colors'
import { Heading26Bold } from '#/ui/text-presets'
import { Paragraph2, Paragraph4 } from '#/ui/typography'
import { CountsRow } from './counts-row'

/**
 * Side of a day square, and the width that a weekday name takes up in the row above.
 */
const WEEKLYLY_ROUTINE_RECORD_VIEW_WIDTH = 15

interface WeeklyStatisticViewProps {
  /**
   * Must hold at least one routine, because the header reads the days of the first one. The panel
   * shows the empty view otherwise.
   */
  data: RoutineWeeklyStatisticInfo[]
  successCount: number
  restCount: number
  greenLightCount: number
}

/**
 * Pairs a label with its number already styled as an element.
 */
const count = (label: string, value: number) => ({
  label,
  value: <Heading26Bold color={gray90}>{value}</Heading26Bold>,
})

/**
 * The rest pattern gathers the three numbers in counts, apart from the rows. A routine's color
 * depends on its position in the list, so it changes if the order does.
 */
export function WeeklyStatisticView({ data, ...counts }: WeeklyStatisticViewProps) {
  const format = useFormatDate()
  return (
    <View style={styles.cards}>
      <View style={styles.card}>
        <View aria-hidden style={[styles.days, styles.weekdays]}>
          {data[0].data.map(({ date }) => (
            <Paragraph4
              key={date.getDay()}
              allowFontScaling={false}
              color={gray70}
              textAlign="center"
              style={styles.weekday}
            >
              {capitalize(format(date, 'weekday_narrow'))}
            </Paragraph4>
          ))}
        </View>
        {data.map(({ id, title, data: days }, position) => (
          <View
            key={id}
            role="img"
            accessible
            aria-label={`${title}. ${describeDays(days, day => format(day, 'weekday_short'))}`}
            style={styles.row}
          >
            <Paragraph2 color={gray90} numberOfLines={1} style={styles.title}>
              {title}
            </Paragraph2>
            <View style={styles.days}>
              {days.map(({ date, status }) => (
                <View
                  key={date.getDay()}
                  style={[
                    styles.square,
                    isColored(status) && { backgroundColor: getRoutineColor(position) },
                    status === RoutineRecordStatus.rest && styles.rest,
                  ]}
                />
              ))}
            </View>
          </View>
        ))}
      </View>
      <CountsRow
        isLabelBelow
        counts={[
          count(t('WEEKLY_STATISTIC_PANEL_SUCCESS'), counts.successCount),
          count(t('WEEKLY_STATISTIC_PANEL_REST'), counts.restCount),
          count(t('WEEKLY_STATISTIC_PANEL_GREEN_LIGHT'), counts.greenLightCount),
        ]}
        style={[styles.card, styles.counts]}
      />
    </View>
  )
}

/**
 * Shared by the squares and the weekday names, which keeps the columns aligned.
 */
const side = WEEKLYLY_ROUTINE_RECORD_VIEW_WIDTH

/**
 * A weekday name is 15 + 8 = 23 wide, but its margins of -4 on both sides reduce its footprint to
 * 15. With the common gap of 8 it therefore stays centered over its square. The names are aligned
 * to the right edge, where the growing title also pushes the squares.
 */
const styles = StyleSheet.create({
  cards: { gap: 12, paddingHorizontal: 16 },
  card: { padding: 16, borderRadius: 12, backgroundColor: white },
  counts: { paddingHorizontal: 0 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 7 },
  title: { flex: 1 },
  days: { flexDirection: 'row', gap: 8 },
  weekdays: { alignSelf: 'flex-end', marginBottom: 2 },
  // Weekday names can be wider than their squares, such as "T2" in Vietnamese.
  weekday: { width: side + 8, marginHorizontal: -4 },
  square: { ...ownColors, width: side, height: side, borderRadius: 4, backgroundColor: gray10 },
  rest: { opacity: REST_OPACITY },
})
