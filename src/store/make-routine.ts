import { startOfDay } from '#/domain/dates'
import { Routine } from '#/domain/routines/routine'
import { defaultRoutineTemplate } from '#/domain/routines/routine-record-template'
import { RoutineVariant } from '#/domain/routines/routine-variant'
import type { CreateRoutinePayload } from './slices/routine'

/** A routine that is yet to be stored: a plain one of every day from today on, but for what is given. */
export const makeRoutine = (
  given: Pick<CreateRoutinePayload, 'userUid' | 'title'> & Partial<CreateRoutinePayload>,
  now = new Date(),
): CreateRoutinePayload => ({
  ...defaultRoutineTemplate,
  id: Routine.generateId(),
  routineVariant: RoutineVariant.Basic,
  alarmTime: null,
  startDate: startOfDay(now),
  finishDate: null,
  goalCount: null,
  successCount: null,
  order: now.getTime(),
  ...given,
})
