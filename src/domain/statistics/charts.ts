/** Data for the charts of routines that track a value. */
import { addDays } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import type { RoutineRecord } from '#/domain/routines/routine-record'
import { RoutineVariant } from '#/domain/routines/routine-variant'
import { holds, monthOf, type Period } from './periods'

export interface ChartPoint {
  date: Date
  value: number
}

/** How many days before today each filter starts. */
const DAYS_BACK = { selectedMonth: null, last7Days: 7, last14Days: 14, last28Days: 28 }

export type RoutineStatisticsChartFilter = keyof typeof DAYS_BACK

const MOST_BANDS = 5
const SUMMED_MONTHS = 6

/** The successful days with a number. An empty value counts as 0. */
export const getTrackedValues = (records: readonly RoutineRecord[]): ChartPoint[] =>
  records
    .filter(({ status }) => status === RoutineRecordStatus.success)
    .map(({ date, shortMemo }) => ({ date, value: Number(shortMemo) }))
    .filter(({ value }) => Number.isFinite(value))

/** Only the current month can be narrowed down to the last days. */
export function getChartRange(
  month: Period,
  filter: RoutineStatisticsChartFilter,
  today: Date,
): Period {
  const daysBack = DAYS_BACK[filter]
  return daysBack && holds(month, today)
    ? { startDate: addDays(today, -daysBack), finishDate: today }
    : month
}

/** Whole round numbers in ascending order, so that grid lines match their labels. */
export function getTicks(lowest: number, highest: number): number[] {
  let step = 1
  const countBands = () => Math.ceil(highest / step) - Math.floor(lowest / step)
  // The steps are 1, 2, 5, 10, 20, 50 and so on.
  while (countBands() > MOST_BANDS) step *= String(step).startsWith('2') ? 2.5 : 2
  const bottom = step * Math.floor(lowest / step)
  return Array.from({ length: Math.max(1, countBands()) + 1 }, (_, band) => bottom + band * step)
}

export function getLineTicks(points: readonly ChartPoint[], variant: RoutineVariant): number[] {
  if (variant === RoutineVariant.Emotion) return [1, 2, 3, 4, 5, 6, 7]
  const values = points.map(({ value }) => value)
  const lowest = Math.min(...values)
  return getTicks(lowest < 0 ? lowest : Math.max(lowest - 2, 0), Math.max(...values) + 2)
}

/** Every n-th point has a date below it. More than seven dates would overlap. */
export const getLabelStep = (pointCount: number): number =>
  Math.max(Math.floor(pointCount / 5), Math.ceil(pointCount / 7), 1)

/** The six months up to the given one, oldest first. */
export const sumByMonth = (points: readonly ChartPoint[], lastMonth: Date): ChartPoint[] =>
  Array.from({ length: SUMMED_MONTHS }, (_, index) => {
    const month = monthOf(lastMonth, index + 1 - SUMMED_MONTHS)
    const inMonth = points.filter(({ date }) => holds(month, date))
    return { date: month.startDate, value: inMonth.reduce((sum, { value }) => sum + value, 0) }
  })
