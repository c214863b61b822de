/*
 * Gives the editors the same props, so that the recurrence screen can pick one by frequency alone.
 */
import type { useChangeRoutineRecurrenceInfo } from '#/features/routine-editing/use-change-routine-recurrence-info'
import type { RouteParams } from '#/services/route-params'
import type { RouteName } from '#/services/routes'

export interface EditorProps {
  recurrence: ReturnType<typeof useChangeRoutineRecurrenceInfo>
  params: RouteParams[RouteName.ChangeRoutineRecurrence]
}
