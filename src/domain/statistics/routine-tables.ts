/** The rows of the weekly statistics and the cards of the monthly statistics. */
import { dayNumber } from '#/domain/dates'
import { RecurrenceFrequency, RoutineRecordStatus } from '#/domain/enums'
import { organizeRoutineStatisticInfo } from '#/domain/home-table/organize'
import { isDisabledStatus } from '#/domain/home-table/record-cell'
import { DayOfTheWeek } from '#/domain/language'
import type { Routine } from '#/domain/routines/routine'
import { calculateRecordsOfRoutines } from '#/domain/routines/routine-days'
import type { RoutineRecord } from '#/domain/routines/routine-record'
import type { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'
import { getEffectiveTemplate } from '#/domain/routines/routine-template-versioning'
import { calendarWeeksOf, holds, type Period } from './periods'

const { success, rest, disabled } = RoutineRecordStatus

export interface PeriodRecords extends Period {
  routines: readonly Routine[]
  /** By routine id. */
  templates: Record<string, RoutineRecordTemplate[]>
  /** Includes routines that ended or were paused in the period. */
  records: readonly RoutineRecord[]
  /**
   * Ids that match no routine yield no row, and routines that are not listed here follow the
   * listed ones.
   */
  orderIds: readonly string[]
}

/**
 * `user` goes into the calculation of the days; `today` picks the version in effect and ends the
 * counting in the current month.
 */
interface Viewer {
  user: Parameters<typeof calculateRecordsOfRoutines>[0]['user']
  today: Date
}

export interface StatisticDay {
  date: Date
  status: RoutineRecordStatus
}

export interface RoutineWeeklyStatisticInfo {
  id: string
  title: string
  data: StatisticDay[]
}

export interface RoutineMonthlyStatisticInfo {
  id: string
  title: string
  /** Weeks always run from Sunday to Saturday. */
  data: StatisticDay[][]
  successCount: number
  /** `NaN` if nothing was due. */
  successRatio: number
}

export const countStatus = (days: readonly StatisticDay[], wanted: RoutineRecordStatus): number =>
  days.filter(({ status }) => status === wanted).length

/** Sorted in the order that the person has chosen. */
function listRoutineDays(period: PeriodRecords, { user, today }: Viewer) {
  const { startDate: start, finishDate: end, routines, records, templates, orderIds } = period
  const all = { start, end, user, routines, records, templatesById: templates }
  const daysById = calculateRecordsOfRoutines(all)
  // Routines for which the calculation returned no days are left out.
  return organizeRoutineStatisticInfo({ orderIds, items: routines }).flatMap(({ id }) => {
    const days = daysById[id]
    // Looked up for today, not for the period, so a past month shows the current title and is
    // measured against the current weekly target.
    const version = getEffectiveTemplate({ allTemplates: templates[id], selectedDate: today })
    return days ? [{ id, days, version }] : []
  })
}

export const buildWeeklyRows = (
  week: PeriodRecords,
  viewer: Viewer,
): RoutineWeeklyStatisticInfo[] =>
  listRoutineDays(week, viewer).map(({ id, days, version }) => ({
    id,
    title: version?.title ?? '',
    data: days,
  }))

export function buildMonthlyCards(
  month: PeriodRecords,
  viewer: Viewer,
): RoutineMonthlyStatisticInfo[] {
  // In the current month the counting stops today, so days still to come do not lower the ratio.
  // Other months count up to their last day.
  const countDate = holds(month, viewer.today) ? viewer.today : month.finishDate
  const weeks = calendarWeeksOf(month, DayOfTheWeek.Sunday)
  const firstDay = dayNumber(month.startDate)

  return listRoutineDays(month, viewer).map(({ id, days, version }) => {
    // Relies on `days` having one entry per day in order, starting on the first of the month. Days
    // of neighbouring months fall outside the array and become disabled: in May 2024, 28 April has
    // index -3.
    const recordOf = (date: Date): RoutineRecord | undefined => days[dayNumber(date) - firstDay]
    const counted = days.filter(
      ({ date, status }) => date <= countDate && !isDisabledStatus(status),
    )
    // Weeks of a vacation or a pause do not count.
    const countsWeek = (week: Date[]) =>
      counted.some(({ date }) => date >= week[0]! && date <= week[6]!)
    // Falsy if there is no weekly target; then each counted day is expected.
    const timesAWeek =
      version?.recurrenceFrequency === RecurrenceFrequency.Weekly && version.recurrenceTimes
    // A week with at least one counted day adds the full target. With three times a week on 7 May
    // 2024, the weeks of 28 April and 5 May give 3 * 2 = 6.
    const expected = timesAWeek ? timesAWeek * weeks.filter(countsWeek).length : counted.length
    // A rest adds half a success to the ratio below: 6 successes and 2 rests in 9 counted days
    // give 7 / 9. The ratio has no upper limit, so more successes than the weekly target take it
    // above 1.
    const successCount = countStatus(counted, success)
    return {
      id,
      title: version?.title ?? '',
      data: weeks.map(week =>
        week.map(date => ({ date, status: recordOf(date)?.status ?? disabled })),
      ),
      successCount,
      successRatio: (successCount + countStatus(counted, rest) / 2) / expected,
    }
  })
}
