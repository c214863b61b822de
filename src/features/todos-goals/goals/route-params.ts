import type { GoalRoutineItem, GoalWithRoutines } from '#/domain/routines/goal'
import type { RouteName } from '#/services/routes'
import type { CreateRoutinePayload } from '#/store/slices/routine'

declare module '#/services/route-params' {
  interface RouteParams {
    /** The screens below return the goal with its added routines, and the form its new one. */
    [RouteName.EditGoal]: { goal: GoalWithRoutines; routinePayload?: CreateRoutinePayload }
    [RouteName.GetRoutineForGoal]: {
      goal: GoalWithRoutines
      nullFinishDateGoalRoutinesInfo: GoalRoutineItem[]
    }
    [RouteName.GoalRoutineForm]: { goal: GoalWithRoutines }
  }
}
