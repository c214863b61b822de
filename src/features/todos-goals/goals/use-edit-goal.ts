import equal from 'fast-deep-equal'
import { useState } from 'react'
import { t } from '#/localization/translation'
import { navigateTo, type ScreenProps } from '#/services/navigation'
import { ManageGoalEnterRoute } from '#/services/route-params'
import { RouteName } from '#/services/routes'
import { editGoal } from '#/store/edit-goal'
import { useAppStore } from '#/store/hooks'
import { type CreateRoutinePayload, routineChunkCreated } from '#/store/slices/routine'
import { useConfirmLeave } from '#/ui/form/use-confirm-leave'
import type { GoalValues } from './goal-fields'

const idsOf = (items: { id: string }[]) => items.map(({ id }) => id)

/** The current routines are in the route's goal, which the picker and the routine form update. */
export function useEditGoal({ route, navigation }: ScreenProps<RouteName.EditGoal>) {
  const { goal, routinePayload } = route.params
  const store = useAppStore()
  const [opened] = useState(goal)
  const { title, startDate, finishDate } = opened
  const initial: GoalValues = { title, startDate, finishDate }
  const [values, setValues] = useState(initial)
  const [described, setDescribed] = useState<CreateRoutinePayload[]>([])
  if (routinePayload && !described.includes(routinePayload))
    setDescribed([...described, routinePayload])

  const ids = idsOf(goal.routines)
  const openedIds = idsOf(opened.routines)
  const edited = (Object.keys(values) as (keyof GoalValues)[]).filter(
    name => !equal(values[name], initial[name]),
  )
  const areRoutinesEdited = !equal(ids, openedIds)

  const { allowLeaving } = useConfirmLeave(
    values.title !== '' && (edited.length > 0 || areRoutinesEdited),
    {
      key: 'EditGoalFormContentChangeModal',
      title: t('EDIT_GOAL_SCREEN_FORM_CHANGE_CONFIRM_MODAL_TITLE'),
      body: t('EDIT_GOAL_SCREEN_FORM_CHANGE_CONFIRM_MODAL_BODY'),
      positiveButtonLabel: t('EDIT_GOAL_SCREEN_FORM_CHANGE_CONFIRM_MODAL_POSITIVE_BUTTON'),
      negativeButtonLabel: t('EDIT_GOAL_SCREEN_FORM_CHANGE_CONFIRM_MODAL_NEGATIVE_BUTTON'),
    },
  )
  const [isSaved, setIsSaved] = useState(false)

  function save(): void {
    setIsSaved(true)
    const created = described.filter(({ id }) => ids.includes(id))
    if (created.length > 0) store.dispatch(routineChunkCreated(created))
    const before = { ...initial, routines: openedIds }
    editGoal(store, goal.id, { ...values, routines: ids }, before)
    allowLeaving()
    navigateTo(RouteName.ManageGoal, { from: ManageGoalEnterRoute.editGoal })
  }

  const removeRoutine = (id: string) =>
    navigation.setParams({
      goal: { ...goal, routines: goal.routines.filter(item => item.id !== id) },
    })

  return {
    values,
    setValues,
    storedPeriod: { startDate, finishDate },
    removeRoutine,
    save,
    isSaved,
  }
}
