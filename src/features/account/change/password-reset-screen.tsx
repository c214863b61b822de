/*
 * Lets a person choose a new password by typing it twice. The password hook holds both fields and
 * judges them, and its verdict goes to the change form, which guards leaving and adds the header
 * button. That button and the return key of the second field lead to the same submit.
 */
import { core } from '#/data/core'
import { Field } from '#/features/account/form/field'
import { useNewPassword } from '#/features/account/form/use-new-password'
import { t } from '#/localization/translation'
import { Loading } from '#/ui/screen/loaded'
import { Page } from '#/ui/screen/page'
import { useChangeForm } from './use-change-form'

export default function PasswordResetScreen() {
  const { password, hasInput, isAcceptable, passwordField, confirmationField } = useNewPassword(
    t('PASSWORD_RESET_SCREEN_PASSWORD_CONFIRM_INPUT_ERROR_MESSAGE'),
  )
  const { isBusy, submit } = useChangeForm({
    hasInput,
    isAcceptable,
    // Runs only after submit has found the input acceptable, so the password needs no second check
    // here.
    save: () => core.auth.updatePassword(password),
    successText: t('PASSWORD_RESET_SCREEN_SUCCESS_MESSAGE'),
  })

  // The field's own error message merely decides whether an error is shown; the wording comes from
  // this screen. Props after the spread override those from the hook.
  return (
    <Page>
      <Field
        {...passwordField}
        disabled={isBusy}
        label={t('PASSWORD_RESET_SCREEN_PASSWORD_INPUT_LABEL')}
        placeholder={t('PASSWORD_RESET_SCREEN_PASSWORD_INPUT_PLACEHOLDER')}
        errorMessage={
          passwordField.errorMessage && t('PASSWORD_RESET_SCREEN_PASSWORD_INPUT_ERROR_MESSAGE')
        }
        successMessage={undefined}
      />
      <Field
        {...confirmationField}
        disabled={isBusy}
        label={t('PASSWORD_RESET_SCREEN_PASSWORD_CONFIRM_INPUT_LABEL')}
        placeholder={t('PASSWORD_RESET_SCREEN_PASSWORD_CONFIRM_INPUT_PLACEHOLDER')}
        returnKeyType="done"
        onSubmitEditing={submit}
      />
      {isBusy && <Loading />}
    </Page>
  )
}
