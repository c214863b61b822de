/*
 * Shows the actions for one goal: pin or unpin, edit, complete and delete. A press closes the
 * sheet first and then runs the action; completing and deleting go on to a confirmation dialog and
 * change the goal only from its `onConfirm`. The changes themselves are made by
 * `useGoalRepoLogic`, and the functions here add the toasts and analytics around them. A completed
 * goal can only be deleted.
 */
import type { GoalWithRoutines } from '#/domain/routines/goal'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { notify } from '#/services/modality'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { useAppSelector } from '#/store/hooks'
import { ActionSheet, SheetAction } from '#/ui/action-sheet'
import { LIGHT_COLORS } from '#/ui/colors'
import { EditIcon, RoundCheckIcon, TrashIcon } from '#/ui/icons'
import { PinIcon, PinSlashIcon } from '#/ui/icons/later'
import { ConfirmModalPelkoType, confirm } from '#/ui/modals'
import { useGoalRepoLogic } from './use-goals'

/**
 * Passing undefined as the event name selects the default, which `remove` relies on for ongoing
 * goals.
 */
const trackPress = (
  name: string,
  eventName: string = EventNames.press_ongoing_goal_setting_button,
) => trackEvent({ eventName, data: { name } })

const trackAnswer = (cta: string) =>
  trackEvent({ eventName: EventNames.press_complete_modal_cta, data: { cta } })

const celebrate = (text: string) => notify({ icon: 'PelkoCelebrateIcon', text, delay: 2_000 })

interface GoalSettingModalProps {
  goal: GoalWithRoutines
  isOpen: boolean
  onRequestClose(): void
}

export function GoalSettingModal({ goal, ...sheet }: GoalSettingModalProps) {
  const { pinGoal, completeGoal, deleteGoal } = useGoalRepoLogic()
  // Looks at all goals, not just this one, to tell a first pin from a replacement.
  const isAnyPinned = useAppSelector(state => state.goal.goals.some(({ isSelected }) => isSelected))

  const pin = () => {
    pinGoal(goal.id)
    // `isAnyPinned` keeps its value from the render, so it still describes the state before
    // `pinGoal` ran. If another goal was pinned, the press is reported as a replacement, otherwise
    // as a new addition.
    trackPress(isAnyPinned ? '홈 화면 목표 교체' : '홈 화면 목포 신규 추가')
  }

  const unpin = () => {
    // Null stands for no pinned goal, so unpinning needs no goal id.
    pinGoal(null)
    trackPress('홈 화면에서 지우기')
  }

  const edit = () => {
    navigateTo(RouteName.EditGoal, { goal })
    trackPress('편집')
  }

  const complete = () =>
    confirm({
      key: 'CompleteGoalConfirmModal',
      pelkoType: ConfirmModalPelkoType.check,
      title: t('GOAL_COMPLETE_CONFIRM_MODAL_TITLE'),
      body: t('GOAL_COMPLETE_CONFIRM_MODAL_DESCRIPTION'),
      positiveButtonLabel: t('GOAL_COMPLETE_CONFIRM_MODAL_RIGHT_BUTTON_TITLE'),
      // Declining only records the answer. The press itself is tracked in `onConfirm`, so a
      // cancelled completion does not count as one.
      onCancel: () => trackAnswer('아니'),
      onConfirm() {
        completeGoal(goal.id)
        celebrate(t('GOAL_SETTING_MODAL_COMPLETE_TOAST_TEXT'))
        trackPress('달성')
        trackAnswer('달성할래')
      },
    })

  const remove = () =>
    confirm({
      key: 'DeleteGoalConfirmModal',
      pelkoType: ConfirmModalPelkoType.warning,
      title: t('GOAL_DELETE_CONFIRM_MODAL_TITLE'),
      body: t('GOAL_DELETE_CONFIRM_MODAL_DESCRIPTION'),
      positiveButtonLabel: t('GOAL_DELETE_CONFIRM_MODAL_RIGHT_BUTTON_TITLE'),
      isPositiveButtonLabelColorRed: true,
      onConfirm() {
        deleteGoal(goal.id)
        celebrate(t('GOAL_SETTING_MODAL_DELETE_TOAST_TEXT'))
        // `goal` is the object captured by this render, so `completedAt` can still be read after
        // `deleteGoal`. A completed goal is reported under its own event, an ongoing one under the
        // default.
        trackPress(
          '삭제',
          goal.completedAt ? EventNames.press_complete_goal_setting_button : undefined,
        )
      },
    })

  // Returns a press handler instead of running anything at once. Closing comes first so that the
  // sheet is already told to close when the action opens a dialog or another screen.
  const closingAnd = (act: () => void) => () => {
    sheet.onRequestClose()
    act()
  }

  // The pin row depends on `isSelected`: a pinned goal gets the REMOVE text and `unpin`, another
  // one the SHOW text and `pin`. Icon, text and action test the same flag and have to change
  // together.
  return (
    <ActionSheet {...sheet} title={goal.title}>
      {!goal.completedAt && (
        <>
          <SheetAction
            Icon={goal.isSelected ? PinSlashIcon : PinIcon}
            label={t(
              `GOAL_SETTING_MODAL_${goal.isSelected ? 'REMOVE' : 'SHOW'}_HOME_GOAL_ROW_TITLE`,
            )}
            onPress={closingAnd(goal.isSelected ? unpin : pin)}
          />
          <SheetAction
            Icon={EditIcon}
            label={t('GOAL_SETTING_MODAL_EDIT_ROW_TITLE')}
            onPress={closingAnd(edit)}
          />
          <SheetAction
            Icon={RoundCheckIcon}
            label={t('GOAL_SETTING_MODAL_COMPLETE_ROW_TITLE')}
            onPress={closingAnd(complete)}
          />
        </>
      )}
      <SheetAction
        Icon={TrashIcon}
        label={t('GOAL_SETTING_MODAL_DELETE_ROW_TITLE')}
        color={LIGHT_COLORS.lightRed40}
        onPress={closingAnd(remove)}
      />
    </ActionSheet>
  )
}
