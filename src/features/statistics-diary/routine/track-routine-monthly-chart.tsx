/*
 * Sums a routine's daily values by month and draws a bar with its number above it for each sum.
 * Ticks, labels and bars all come from the same array, so a bar's slot matches the label below it.
 */
import { Fragment } from 'react'
import { StyleSheet, View } from 'react-native'
import { type ChartPoint, getTicks, sumByMonth } from '#/domain/statistics/charts'
import { capitalize } from '#/domain/texts'
import { useFormatDate } from '#/features/statistics-diary/controls/use-format-date'
import { gray80, ownColors, routineGreen60 } from '#/ui/colors'
import { ChartFrame, ChartLabel, NoChart, useFormatNumber } from './chart-frame'

/**
 * In a slot 50 wide the bar is 35 wide. It starts 17.5 left of the slot's middle, which leaves 7.5
 * free on either side.
 */
const BAR_SHARE = 0.7

interface TrackRoutineMonthlyChartProps {
  /** Undefined while loading. */
  values: ChartPoint[] | undefined
  selectedMonth: Date
}

/** A bar chart of the last months' sums. */
export function TrackRoutineMonthlyChart({ values, selectedMonth }: TrackRoutineMonthlyChartProps) {
  const format = useFormatDate()
  const formatNumber = useFormatNumber()
  // Has to follow the hooks, which must run in the same number on every render.
  if (!values?.length) return <NoChart isLoading={!values} />
  // The ticks below start at 0, so the bars' heights compare as the sums do.
  const sums = sumByMonth(values, selectedMonth)
  return (
    <ChartFrame
      ticks={getTicks(0, Math.max(...sums.map(({ value }) => value)))}
      labels={sums.map(({ date }) => capitalize(format(date, 'month_short')))}
    >
      {({ x, y, slotWidth }) =>
        sums.map(({ date, value }, slot) => (
          <Fragment key={+date}>
            <View
              role="img"
              accessible
              aria-label={`${format(date, 'numeric_year_long_month')}: ${formatNumber(value)}`}
              style={[
                styles.bar,
                {
                  top: y(value),
                  left: x(slot) - (slotWidth * BAR_SHARE) / 2,
                  width: slotWidth * BAR_SHARE,
                },
              ]}
            />
            <ChartLabel x={x(slot)} top={y(value) - 17} color={gray80} fontWeight="600">
              {formatNumber(value)}
            </ChartLabel>
          </Fragment>
        ))
      }
    </ChartFrame>
  )
}

/**
 * Top and bottom are both set, so a bar's height follows from y(value) without being calculated.
 */
const styles = StyleSheet.create({
  bar: {
    ...ownColors,
    position: 'absolute',
    bottom: -1,
    borderTopLeftRadius: 4,
    borderTopRightRadius: 4,
    backgroundColor: routineGreen60,
  },
})
