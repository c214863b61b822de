/*
 * Collects the values of a new routine and hands them to the goal's edit screen. `save` builds the
 * full routine, appends a short entry for it to the goal and navigates with both, because the edit
 * screen lists the entry while the payload holds the data for creating the routine.
 */
import { getNewRoutine } from '#/features/routine-editing/form/new-routine'
import { RoutineFormBody } from '#/features/routine-editing/form/routine-form-body'
import { useRoutineForm } from '#/features/routine-editing/form/use-routine-form'
import { t } from '#/localization/translation'
import { navigateTo, type ScreenProps } from '#/services/navigation'
import { RoutineFormMode } from '#/services/route-params'
import { RouteName } from '#/services/routes'
import { useAppSelector } from '#/store/hooks'
import { SubmitButtonWrapper } from '#/ui/form/form-components'
import { refuse } from '#/ui/form/refuse'

/** The form for a new routine of a goal. The routine is created only when the goal is saved. */
export default function GoalRoutineFormScreen({ route }: ScreenProps<RouteName.GoalRoutineForm>) {
  const { goal } = route.params
  const profile = useAppSelector(({ user }) => user.profile)
  // Starts in create mode with an empty title, so `isNameless` decides whether the form can be
  // submitted.
  const form = useRoutineForm(
    { routedRoutineFormMode: RoutineFormMode.Create },
    { initial: { title: '' }, isIconInTitle: false },
  )

  const save = () => {
    if (!profile) return
    // The button can be pressed on an incomplete form, so the title has to be checked here too.
    if (form.isNameless) return refuse('ROUTINE_FORM_SCREEN_VALIDATION_TOAST_MESSAGE_TITLE')
    const routinePayload = getNewRoutine(profile.userUid, form.values, form.choices)
    // The entry reuses the payload's id, which ties the row in the goal to the routine that will
    // be created.
    const item = { id: routinePayload.id, title: routinePayload.title, isCompleted: false }
    navigateTo(RouteName.EditGoal, {
      goal: { ...goal, routines: [...goal.routines, item] },
      routinePayload,
    })
  }

  // `isSaving` is fixed to false because pressing the button only navigates and waits for nothing.
  const submit = (
    <SubmitButtonWrapper
      label={t('GOAL_ROUTINE_FORM_SCREEN_SUBMIT_BUTTON_TITLE')}
      isIncomplete={form.isNameless}
      isSaving={false}
      onPress={save}
    />
  )
  return <RoutineFormBody form={form} autoFocus submit={submit} />
}
