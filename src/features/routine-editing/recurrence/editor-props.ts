import type { useChangeRoutineRecurrenceInfo } from '#/features/routine-editing/use-change-routine-recurrence-info'
import type { RouteParams } from '#/services/route-params'
import type { RouteName } from '#/services/routes'

/** What the editor of each frequency gets: the form's recurrence, and whose it is. */
export interface EditorProps {
  recurrence: ReturnType<typeof useChangeRoutineRecurrenceInfo>
  params: RouteParams[RouteName.ChangeRoutineRecurrence]
}
