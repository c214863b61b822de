import { addDays, daysBetween } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import type { Routine } from './routine'
import { unrecordedDay } from './routine-days'
import type { RoutineRecord } from './routine-record'
import type { RoutineRecordTemplate } from './routine-record-template'

/** From the day of the pause to yesterday. */
const getPausedDays = ({ vacationStartDate }: Routine, now = new Date()): Date[] =>
  vacationStartDate ? daysBetween(vacationStartDate, addDays(now, -1)) : []

/** Keeps the paused days from counting as failed after the routine is resumed. */
export const getVacationRecords = (
  routine: Routine,
  version: RoutineRecordTemplate,
  now = new Date(),
): RoutineRecord[] =>
  getPausedDays(routine, now).map(day =>
    unrecordedDay(routine, version, day).copyWith({
      status: RoutineRecordStatus.vacation,
      createdAt: now,
      // Anything that the person records for this day is newer, even if it arrives later.
      updatedAt: day,
    }),
  )
