import { startOfDay } from '#/domain/dates'
import { Routine } from '#/domain/routines/routine'
import { defaultRoutineTemplate } from '#/domain/routines/routine-record-template'
import { RoutineVariant } from '#/domain/routines/routine-variant'
import type { CreateRoutinePayload } from './slices/routine'

/** A new routine, which is daily from today on unless `given` says otherwise. */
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
