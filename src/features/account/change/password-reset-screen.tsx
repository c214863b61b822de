import { useRef, useState } from 'react'
import type { TextInput } from 'react-native'
import { core } from '#/data/core'
import { FormRule } from '#/domain/people/form-rules'
import { Field } from '#/features/account/form/field'
import { useFormInput } from '#/features/account/form/use-form-input'
import { t } from '#/localization/translation'
import { Loading } from '#/ui/screen/loaded'
import { Page } from '#/ui/screen/page'
import { useChangeForm } from './use-change-form'

export default function PasswordResetScreen() {
  const [password, isValid, setPassword] = useFormInput({ validationRule: FormRule.PASSWORD })
  const [confirmation, setConfirmation] = useState('')
  const confirmationRef = useRef<TextInput>(null)
  const isConfirmed = confirmation === password
  const { isBusy, submit } = useChangeForm({
    hasInput: Boolean(password || confirmation),
    isAcceptable: isValid && isConfirmed,
    save: () => core.auth.updatePassword(password),
    successText: t('PASSWORD_RESET_SCREEN_SUCCESS_MESSAGE'),
  })

  return (
    <Page>
      <Field
        secureTextEntry
        disabled={isBusy}
        label={t('PASSWORD_RESET_SCREEN_PASSWORD_INPUT_LABEL')}
        placeholder={t('PASSWORD_RESET_SCREEN_PASSWORD_INPUT_PLACEHOLDER')}
        value={password}
        onChangeText={setPassword}
        errorMessage={
          password && !isValid ? t('PASSWORD_RESET_SCREEN_PASSWORD_INPUT_ERROR_MESSAGE') : undefined
        }
        autoCompleteType="new-password"
        returnKeyType="next"
        onSubmitEditing={() => confirmationRef.current?.focus()}
      />
      <Field
        secureTextEntry
        disabled={isBusy}
        inputRef={confirmationRef}
        label={t('PASSWORD_RESET_SCREEN_PASSWORD_CONFIRM_INPUT_LABEL')}
        placeholder={t('PASSWORD_RESET_SCREEN_PASSWORD_CONFIRM_INPUT_PLACEHOLDER')}
        value={confirmation}
        onChangeText={setConfirmation}
        errorMessage={
          confirmation && !isConfirmed
            ? t('PASSWORD_RESET_SCREEN_PASSWORD_CONFIRM_INPUT_ERROR_MESSAGE')
            : undefined
        }
        autoCompleteType="new-password"
        returnKeyType="done"
        onSubmitEditing={submit}
      />
      {isBusy && <Loading />}
    </Page>
  )
}
