import { useNavigation, usePreventRemove } from '@react-navigation/native'
import { useEffect, useRef } from 'react'
import { Keyboard } from 'react-native'
import { t } from '#/localization/translation'
import { holdRestarts } from '#/platform/restart-hold'
import { ConfirmModalPelkoType, confirm, type Question } from '#/ui/modals'

/** While `isHeld`, the app does not restart itself, and a browser asks before leaving the page. */
export const useHeldRestarts = (isHeld: boolean): void =>
  useEffect(() => (isHeld ? holdRestarts() : undefined), [isHeld])

/**
 * Asks before unsaved edits are lost, however the screen is left. `question` overrides parts of the
 * routine form's question. Its `onConfirm` runs just before the screen closes.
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
    /** For a save that closes the screen immediately, before a render has updated `hasChanges`. */
    allowLeaving() {
      isAllowed.current = true
    },
  }
}
