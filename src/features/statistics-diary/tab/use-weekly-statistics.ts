/*
 * Prepares the weekly panel's data: it picks the week, loads its records and lights, merges in
 * what Home holds and derives the rows and the three counts.
 */
import { addDays } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import { TrafficLightColor } from '#/domain/lights/traffic-light'
import { holds, weekOf } from '#/domain/statistics/periods'
import { buildWeeklyRows, countStatus } from '#/domain/statistics/routine-tables'
import { useFormatDate } from '#/features/statistics-diary/controls/use-format-date'
import { getWeek } from './queries'
import { usePeriod, useWithHomeLights, useWithHomeRecords } from './use-period'
import { useShownPeriod, useViewer } from './use-viewer'

export function useWeeklyStatistics(isShown: boolean) {
  const format = useFormatDate()
  const { user, today, weekStartsOn } = useViewer(isShown)
  const { period: week, show } = useShownPeriod(day => weekOf(day, weekStartsOn), today)
  const { startDate, finishDate } = week
  const data = usePeriod({ ...week, userUid: user.userUid, today }, isShown, getWeek)
  // Both merges pass undefined through, so nothing is shown before the first load. The records go
  // first, and the lights are then added to the merged result.
  const stored = useWithHomeLights(useWithHomeRecords(data.value, isShown), isShown)

  // The counts use the merged data, so a routine ticked on Home counts without a reload, and
  // records of deleted routines do not count. In a week that ends on Saturday, a Wednesday as
  // today disables going forward, because the end is not before today.
  return {
    data,
    statistics: stored && {
      data: buildWeeklyRows(stored, { user, today }),
      successCount: countStatus(stored.records, RoutineRecordStatus.success),
      restCount: countStatus(stored.records, RoutineRecordStatus.rest),
      greenLightCount: stored.lights.filter(({ light }) => light === TrafficLightColor.green)
        .length,
    },
    range: {
      displayDateString: [startDate, finishDate]
        // Non-breaking spaces, so that a narrow header only wraps between the dates.
        .map(day => format(day, 'month_long_day_numeric').replaceAll(' ', '\u00a0'))
        .join(' - '),
      disabledGoToPrev: !user.startedAt || user.startedAt >= startDate,
      disabledGoToNext: finishDate >= today,
      // Any day within the target week would do, because the period is computed again around it.
      goToPrev: () => show(addDays(startDate, -7)),
      goToNext: () => show(addDays(startDate, 7)),
    },
    /** Pulling down in an earlier week returns to the current one. */
    refresh: () => (holds(week, today) ? data.refresh() : show(today)),
  }
}
