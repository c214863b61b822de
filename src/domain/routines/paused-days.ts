import { addDays, dayNumber, daysBetween } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import type { Routine } from './routine'
import { hasResult, unrecordedDay } from './routine-days'
import type { RoutineRecord } from './routine-record'
import type { RoutineRecordTemplate } from './routine-record-template'

/** The days that a paused routine missed: from that of the pause to yesterday. */
export const getPausedDays = ({ vacationStartDate }: Routine, now = new Date()): Date[] =>
  vacationStartDate ? daysBetween(vacationStartDate, addDays(now, -1)) : []

/**
 * What keeps the paused days from counting as failed once the routine goes on. A day on which the
 * person recorded something before or after the pause keeps its record.
 */
export function getVacationRecords(
  routine: Routine,
  version: RoutineRecordTemplate,
  stored: readonly RoutineRecord[],
  now = new Date(),
): RoutineRecord[] {
  const recorded = new Set(stored.filter(hasResult).map(({ date }) => dayNumber(date)))
  return getPausedDays(routine, now)
    .filter(day => !recorded.has(dayNumber(day)))
    .map(day =>
      unrecordedDay(routine, version, day).copyWith({
        status: RoutineRecordStatus.vacation,
        createdAt: now,
        updatedAt: now,
      }),
    )
}
