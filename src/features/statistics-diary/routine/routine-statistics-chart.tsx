/*
 * Draws a tracked routine's values as a line with one tappable dot per value, under tabs that
 * choose the range of days. RoutineStatisticsChart keeps the chosen tab, turns it into a range
 * together with the month and today, and filters the values to that range. Line then derives ticks
 * and labels from the remaining points and places them with the functions that ChartFrame hands to
 * its child. Pressing a point only reports its date; the caller decides what to open.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import Svg, { Polyline } from 'react-native-svg'
import type { RoutineVariant } from '#/domain/routines/routine-variant'
import {
  type ChartPoint,
  getChartRange,
  getLabelStep,
  getLineTicks,
  type RoutineStatisticsChartFilter,
} from '#/domain/statistics/charts'
import { holds, type Period } from '#/domain/statistics/periods'
import { useFormatDate } from '#/features/statistics-diary/controls/use-format-date'
import { t } from '#/localization/translation'
import { gray50, routineGreen60 } from '#/ui/colors'
import { Dot } from '#/ui/dot'
import { Touchable } from '#/ui/touchable'
import { Paragraph3 } from '#/ui/typography'
import { ChartFrame, NoChart, PLOT_HEIGHT, useFormatNumber } from './chart-frame'
import { getUnit } from './units'

/**
 * Lower limit for the number of labels handed to ChartFrame: three points still give seven labels,
 * the last four of them empty.
 */
const FEWEST_SLOTS = 7
/**
 * Also the room left around the line. The Svg is two strokes taller than the plot, each point is
 * moved down by one stroke and the wrapper up by one, so a line along the very top or bottom keeps
 * its full thickness.
 */
const STROKE = 2

const filters = [
  ['selectedMonth', 'ROUTINE_STATISTICS_CHART_FILTER_LABEL_SELECTED_MONTH'],
  ['last7Days', 'ROUTINE_STATISTICS_CHART_FILTER_LABEL_LAST_7_DAYS'],
  ['last14Days', 'ROUTINE_STATISTICS_CHART_FILTER_LABEL_LAST_14_DAYS'],
  ['last28Days', 'ROUTINE_STATISTICS_CHART_FILTER_LABEL_LAST_28_DAYS'],
] as const

interface LineProps {
  variant: RoutineVariant
  points: ChartPoint[]
  onPressDataPoint(date: Date): void
}

/**
 * Needs at least one point; the caller shows NoChart otherwise. With a slotWidth of 40, the third
 * point's column spans 80 to 120, and its dot, 6 high, starts 3 above y(value) so that its middle
 * lies on the line.
 */
function Line({ variant, points, onPressDataPoint }: LineProps) {
  const format = useFormatDate()
  const formatNumber = useFormatNumber()
  // With a step of 3, slots 0, 3 and 6 get a date and those between stay empty, as do slots beyond
  // the last point.
  const step = getLabelStep(points.length)
  const labels = Array.from({ length: Math.max(points.length, FEWEST_SLOTS) }, (_, slot) =>
    points[slot] && slot % step === 0 ? format(points[slot].date, 'month_numeric_day_numeric') : '',
  )
  return (
    <ChartFrame ticks={getLineTicks(points, variant)} labels={labels}>
      {({ x, y, width, slotWidth }) => (
        <>
          <View style={styles.drawing}>
            <Svg aria-hidden width={width} height={PLOT_HEIGHT + 2 * STROKE}>
              <Polyline
                points={points
                  .map(({ value }, slot) => `${x(slot)},${y(value) + STROKE}`)
                  .join(' ')}
                fill="none"
                stroke={routineGreen60}
                strokeWidth={STROKE}
                strokeLinejoin="round"
              />
            </Svg>
          </View>
          {/* A dot is too small to tap, so its whole column takes the press. */}
          {points.map(({ date, value }, slot) => (
            <Touchable
              key={+date}
              aria-label={`${format(date, 'month_long_day_numeric')}: ${formatNumber(value)}${getUnit(variant)}`}
              onPress={() => onPressDataPoint(date)}
              style={[styles.column, { left: slot * slotWidth, width: slotWidth }]}
            >
              <Dot size={6} color={routineGreen60} style={{ top: y(value) - 3 }} />
            </Touchable>
          ))}
        </>
      )}
    </ChartFrame>
  )
}

interface RoutineStatisticsChartProps extends Omit<LineProps, 'points'> {
  /** Undefined while loading. */
  values: ChartPoint[] | undefined
  month: Period
  today: Date
}

/** A line chart of a routine's daily values. */
export function RoutineStatisticsChart({
  values,
  month,
  today,
  ...line
}: RoutineStatisticsChartProps) {
  const [chosen, setChosen] = useState<RoutineStatisticsChartFilter>('selectedMonth')
  const range = getChartRange(month, chosen, today)
  // Stays undefined while the values load, which NoChart needs to tell loading from a range
  // without values.
  const points = values?.filter(({ date }) => holds(range, date))
  return (
    <View>
      {holds(month, today) && (
        <View role="tablist" style={styles.filters}>
          {filters.map(([filter, label]) => (
            <Touchable
              key={filter}
              role="tab"
              aria-selected={filter === chosen}
              onPress={() => setChosen(filter)}
              style={[styles.filter, filter === chosen && styles.chosen]}
            >
              <Paragraph3
                color={filter === chosen ? routineGreen60 : gray50}
                fontWeight="600"
                textAlign="center"
              >
                {t(label)}
              </Paragraph3>
            </Touchable>
          ))}
        </View>
      )}
      {points?.length ? <Line {...line} points={points} /> : <NoChart isLoading={!points} />}
    </View>
  )
}

const styles = StyleSheet.create({
  filters: { flexDirection: 'row', marginBottom: 8 },
  filter: {
    flexGrow: 1,
    flexShrink: 1,
    paddingVertical: 8,
    borderBottomWidth: 2,
    borderColor: 'transparent',
  },
  chosen: { borderColor: routineGreen60 },
  drawing: { position: 'absolute', top: -STROKE },
  column: { position: 'absolute', height: PLOT_HEIGHT, alignItems: 'center' },
})
