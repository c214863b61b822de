/*
 * Carries the shared behaviour of screens that edit one account detail: a submit button in the
 * header, a guard against losing input, and the steps around saving. The screen provides the state
 * of its input and a save function, and gets back the busy flag and submit for its own fields.
 */
import { useNavigation } from '@react-navigation/native'
import { describeFailure } from '#/features/account/failures'
import { t } from '#/localization/translation'
import { notify } from '#/services/modality'
import { goBack } from '#/services/navigation'
import { useConfirmLeave } from '#/ui/form/use-confirm-leave'
import { HeaderButton, useHeaderButtons } from '#/ui/screen/header-buttons'
import { useBusy } from '#/ui/screen/use-busy'

/**
 * The two flags differ: a half-typed phone number is input worth a confirmation, but is not
 * acceptable for saving.
 */
interface ChangeForm {
  hasInput: boolean
  isAcceptable: boolean
  save(): Promise<unknown>
  successText?: string
}

/** For screens that change one account detail. Asks for confirmation before leaving. */
export function useChangeForm({ hasInput, isAcceptable, save, successText }: ChangeForm) {
  const { isBusy, run } = useBusy()
  const { allowLeaving } = useConfirmLeave(hasInput, {
    key: 'PasswordResetGoBackModal',
    title: t('EDIT_PROFILE_SCREEN_CONFIRM_MODAL_TITLE'),
    body: t('EDIT_PROFILE_SCREEN_CONFIRM_MODAL_BODY'),
    negativeButtonLabel: t('EDIT_PROFILE_SCREEN_CONFIRM_MODAL_NEGATIVE_BUTTON_LABEL'),
    positiveButtonLabel: t('EDIT_PROFILE_SCREEN_CONFIRM_MODAL_POSITIVE_BUTTON_LABEL'),
    isPositiveButtonLabelColorRed: false,
  })
  const navigation = useNavigation()

  async function submit(): Promise<void> {
    // The disabled header button does not cover the return key of a field, which calls submit
    // directly.
    if (!isAcceptable) return
    const isSaved = await run(save, {
      onFailure: error =>
        notify({
          type: 'error',
          icon: 'PelkoWarnIcon',
          text: describeFailure(error),
          delay: 3_000,
        }),
    })
    // After a failure the form stays open with its input, so the person can try again.
    if (!isSaved) return
    if (successText) notify({ text: successText })
    // Has to come before goBack, since the input is still there and would trigger the
    // confirmation.
    allowLeaving()
    // The person can have left the screen while it was saving.
    if (navigation.isFocused()) goBack()
  }

  useHeaderButtons({
    right: (
      <HeaderButton
        label={t('PASSWORD_RESET_SCREEN_SUBMIT_BUTTON_LABEL')}
        disabled={!isAcceptable || isBusy}
        onPress={submit}
      />
    ),
  })
  return { isBusy, submit }
}
