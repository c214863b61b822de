import { addDays, daysBetween } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import type { Routine } from './routine'
import { unrecordedDay } from './routine-days'
import type { RoutineRecord } from './routine-record'
import type { RoutineRecordTemplate } from './routine-record-template'

/** The days that a paused routine missed: from that of the pause to yesterday. */
const getPausedDays = ({ vacationStartDate }: Routine, now = new Date()): Date[] =>
  vacationStartDate ? daysBetween(vacationStartDate, addDays(now, -1)) : []

/** What keeps the paused days from counting as failed once the routine goes on. */
export const getVacationRecords = (
  routine: Routine,
  version: RoutineRecordTemplate,
  now = new Date(),
): RoutineRecord[] =>
  getPausedDays(routine, now).map(day =>
    unrecordedDay(routine, version, day).copyWith({
      status: RoutineRecordStatus.vacation,
      createdAt: now,
      // It holds until the person records something, which can also arrive later than this.
      updatedAt: day,
    }),
  )
