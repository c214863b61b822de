/*
 * Puts the statuses of routine records into words, for single labels and for the spoken summary of
 * a row of days.
 */
import { RoutineRecordStatus } from '#/domain/enums'
import type { StatisticDay } from '#/domain/statistics/routine-tables'
import { type TranslationKey, t } from '#/localization/translation'

const statusNames: Partial<Record<RoutineRecordStatus, TranslationKey>> = {
  [RoutineRecordStatus.success]: 'COMMON_OPTION_TOGGLE_COMPLETED_LABEL',
  [RoutineRecordStatus.rest]: 'COMMON_OPTION_TOGGLE_REST_LABEL',
  [RoutineRecordStatus.skip]: 'COMMON_OPTION_TOGGLE_SKIP_LABEL',
}

/** Empty if nothing was recorded. */
export function getStatusName(status: RoutineRecordStatus): string {
  const key = statusNames[status]
  return key ? t(key) : ''
}

/**
 * Skip has a name but no colour, so a status name alone does not mean that a square is coloured.
 */
export const isColored = (status: RoutineRecordStatus): boolean =>
  status === RoutineRecordStatus.success || status === RoutineRecordStatus.rest

/** The screen reader's text for coloured squares: "Done: Mon, Tue. Rest: Wed". */
export const describeDays = (days: StatisticDay[], nameOf: (day: Date) => string): string =>
  [RoutineRecordStatus.success, RoutineRecordStatus.rest]
    .map(wanted => {
      // Names keep the order of the given days. With only Monday done, the result is "Done: Mon.
      // Rest: -", because an empty join falls back to the dash.
      const names = days.filter(({ status }) => status === wanted).map(({ date }) => nameOf(date))
      return `${getStatusName(wanted)}: ${names.join(', ') || '-'}`
    })
    .join('. ')
