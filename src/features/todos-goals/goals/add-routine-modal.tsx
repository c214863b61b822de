/*
 * Offers two ways to add a routine to a goal: picking existing ones or filling in a new one. The
 * sheet changes nothing itself; it passes the goal to the next screen as a route parameter, closes
 * and reports the choice.
 */
import { useIsFocused } from '@react-navigation/native'
import type { GoalRoutineItem, GoalWithRoutines } from '#/domain/routines/goal'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { ActionSheet, SheetAction } from '#/ui/action-sheet'
import { PlusIcon, RoutineHabitIcon } from '#/ui/icons'

interface AddRoutineModalProps {
  goal: GoalWithRoutines
  /** The routines that can be added to the goal. */
  pickable: GoalRoutineItem[]
  isOpen: boolean
  onRequestClose(): void
}

/**
 * `sheet` collects `isOpen` and `onRequestClose`, which are handed on to the action sheet
 * unchanged.
 */
export function AddRoutineModal({ goal, pickable, ...sheet }: AddRoutineModalProps) {
  // Skips the closing animation, during which the sheet would block the next screen's keyboard.
  if (!useIsFocused()) return null

  // Closing is still needed although losing focus already hides the sheet: if the parent's
  // `isOpen` stayed true, the sheet would show again when the screen regains focus. The reported
  // texts are fixed and do not follow the app's language.
  const leave = (CTA: string) => {
    sheet.onRequestClose()
    trackEvent({ eventName: EventNames.press_add_routine_modal_cta, data: { CTA } })
  }
  // With no routine to pick, the first action is left out and only creating a new one remains.
  return (
    <ActionSheet {...sheet} title={t('EDIT_GOAL_SCREEN_ADD_ROUTINE_BUTTON')}>
      {pickable.length > 0 && (
        <SheetAction
          Icon={RoutineHabitIcon}
          label={t('ADD_ROUTINE_MODAL_GET_ROUTINE_BUTTON')}
          onPress={() => {
            navigateTo(RouteName.GetRoutineForGoal, {
              goal,
              nullFinishDateGoalRoutinesInfo: pickable,
            })
            leave('기존 루틴 가져오기')
          }}
        />
      )}
      <SheetAction
        Icon={PlusIcon}
        label={t('ADD_ROUTINE_MODAL_CREATE_ROUTINE_BUTTON')}
        onPress={() => {
          navigateTo(RouteName.GoalRoutineForm, { goal })
          leave('새 루틴 추가하기')
        }}
      />
    </ActionSheet>
  )
}
