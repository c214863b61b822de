import { useNavigation, usePreventRemove } from '@react-navigation/native'
import { useEffect, useRef } from 'react'
import { Keyboard } from 'react-native'
import { t } from '#/localization/translation'
import { holdRestarts } from '#/platform/restart-hold'
import { ConfirmModalPelkoType, confirm, type Question } from '#/ui/modals'

/** While it holds, the app does not restart by itself, and a browser asks before it leaves the page. */
export const useHeldRestarts = (isHeld: boolean): void =>
  useEffect(() => (isHeld ? holdRestarts() : undefined), [isHeld])

/**
 * Asks before edits are dropped, whichever way the screen is left. `question` holds what differs
 * from the routine form's; its `onConfirm` runs just before the screen goes.
 */
export function useConfirmLeave(hasChanges: boolean, question: Partial<Question> = {}) {
  const navigation = useNavigation()
  const isAllowed = useRef(false)
  useHeldRestarts(hasChanges)
  usePreventRemove(hasChanges, ({ data }) => {
    if (isAllowed.current) return navigation.dispatch(data.action)
    Keyboard.dismiss()
    confirm({
      key: 'RoutineFormContentChangeModal',
      pelkoType: ConfirmModalPelkoType.warning,
      title: t('ROUTINE_FORM_SCREEN_CONFIRM_MODAL_TITLE'),
      body: t('ROUTINE_FORM_SCREEN_CONFIRM_MODAL_BODY'),
      positiveButtonLabel: t('ROUTINE_FORM_SCREEN_CONFIRM_MODAL_POSITIVE_BUTTON_LABEL'),
      isPositiveButtonLabelColorRed: true,
      ...question,
      onConfirm() {
        question.onConfirm?.()
        navigation.dispatch(data.action)
      },
    })
  })
  return {
    /** For a save that leaves in the same turn, before `hasChanges` has been rendered anew. */
    allowLeaving() {
      isAllowed.current = true
    },
  }
}
