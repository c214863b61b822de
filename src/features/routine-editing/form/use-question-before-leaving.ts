/*
 * Holds back the navigation that would remove the screen while there are changes, and repeats it
 * once the user confirms.
 */
import { usePreventRemove } from '@react-navigation/native'
import { Keyboard } from 'react-native'
import { t } from '#/localization/translation'
import type { ScreenProps } from '#/services/navigation'
import type { RouteName } from '#/services/routes'
import { ConfirmModalPelkoType, confirm } from '#/ui/modals'

/** Asks before edits are dropped, whichever way the screen is left. */
export function useQuestionBeforeLeaving(
  hasChanges: boolean,
  navigation: ScreenProps<RouteName.RoutineForm>['navigation'],
): void {
  usePreventRemove(hasChanges, ({ data }) => {
    Keyboard.dismiss()
    confirm({
      key: 'RoutineFormContentChangeModal',
      pelkoType: ConfirmModalPelkoType.warning,
      title: t('ROUTINE_FORM_SCREEN_CONFIRM_MODAL_TITLE'),
      body: t('ROUTINE_FORM_SCREEN_CONFIRM_MODAL_BODY'),
      positiveButtonLabel: t('ROUTINE_FORM_SCREEN_CONFIRM_MODAL_POSITIVE_BUTTON_LABEL'),
      isPositiveButtonLabelColorRed: true,
      // Dispatches the very action that was held back instead of just going back, so a jump to
      // another screen still ends where it was headed.
      onConfirm: () => navigation.dispatch(data.action),
    })
  })
}
