/*
 * Lets the person choose which existing routines belong to a goal, starting from those it already
 * has. Submitting replaces the goal's whole `routines` list with the selection and passes the goal
 * back to the edit screen, so deselected routines drop out.
 */
import { RoutinePicker } from '#/features/todos-goals/routine-picker'
import { t } from '#/localization/translation'
import { navigateTo, type ScreenProps } from '#/services/navigation'
import { RouteName } from '#/services/routes'

export default function GetRoutineForGoalScreen({
  route,
}: ScreenProps<RouteName.GetRoutineForGoal>) {
  const { goal, nullFinishDateGoalRoutinesInfo: pickable } = route.params
  return (
    <RoutinePicker
      items={pickable}
      chosenAtFirst={goal.routines}
      submitLabel={t('GET_ROUTINE_FOR_GOAL_SCREEN_FIXED_BUTTON_TITLE')}
      onSubmit={routines => navigateTo(RouteName.EditGoal, { goal: { ...goal, routines } })}
    />
  )
}
