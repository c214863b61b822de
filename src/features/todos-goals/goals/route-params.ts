import type { GoalRoutineItem, GoalWithRoutines } from '#/domain/routines/goal'
import type { RouteName } from '#/services/routes'
import type { CreateRoutinePayload } from '#/store/slices/routine'

declare module '#/services/route-params' {
  interface RouteParams {
    /** The two screens below return the updated goal. The form also returns the new routine. */
    [RouteName.EditGoal]: { goal: GoalWithRoutines; routinePayload?: CreateRoutinePayload }
    [RouteName.GetRoutineForGoal]: {
      goal: GoalWithRoutines
      nullFinishDateGoalRoutinesInfo: GoalRoutineItem[]
    }
    [RouteName.GoalRoutineForm]: { goal: GoalWithRoutines }
  }
}
