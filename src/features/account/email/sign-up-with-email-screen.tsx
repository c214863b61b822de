import { useRef, useState } from 'react'
import { Image, StyleSheet, type TextInput } from 'react-native'
import { commonImages } from '#/assets/images'
import { FormRule } from '#/domain/people/form-rules'
import { Field } from '#/features/account/form/field'
import { FormHeading, Outcome, Submit } from '#/features/account/form/form-parts'
import { fieldProps, useFormInput } from '#/features/account/form/use-form-input'
import { ProfileFields } from '#/features/account/sign-up/profile-fields'
import { useProfileForm } from '#/features/account/sign-up/use-profile-form'
import { useHomeWhenSignedUp } from '#/features/account/use-home-when-signed-up'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { Page } from '#/ui/screen/page'
import { useEmailSignUp } from './use-email-sign-up'

export default function SignUpWithEmailScreen() {
  const emailInput = useFormInput({ validationRule: FormRule.EMAIL })
  const passwordInput = useFormInput({ validationRule: FormRule.PASSWORD })
  const [confirmation, setConfirmation] = useState('')
  const form = useProfileForm()
  const { isBusy, failure, signUp, answerAccessWord } = useEmailSignUp()
  const passwordRef = useRef<TextInput>(null)
  const confirmationRef = useRef<TextInput>(null)
  const nicknameRef = useRef<TextInput>(null)
  const hasBegun = useRef(false)
  useHomeWhenSignedUp()

  const [email, isEmailValid, setEmail] = emailInput
  const [password, isPasswordValid] = passwordInput
  const isConfirmed = confirmation === password

  function noteInput(): void {
    if (!hasBegun.current) trackEvent({ eventName: EventNames.type_first_sign_up_input })
    hasBegun.current = true
  }

  return (
    <Page>
      <FormHeading
        title={t('STRINGS_STRINGS_SIGN_UP_TITLE')}
        text={t('STRINGS_STRINGS_SIGN_UP_WELCOME_MESSAGE')}
        picture={<Image aria-hidden source={commonImages.pelkoDefault} style={styles.mascot} />}
      />
      <Field
        {...fieldProps(emailInput)}
        autoFocus
        label={t('STRINGS_STRINGS_SIGN_UP_LABEL_EMAIL')}
        keyboardType="email-address"
        autoCompleteType="username"
        returnKeyType="next"
        onChangeText={text => {
          setEmail(text)
          answerAccessWord(text)
        }}
        onSubmitEditing={() => passwordRef.current?.focus()}
        onFocus={noteInput}
      />
      <Field
        {...fieldProps(passwordInput)}
        secureTextEntry
        inputRef={passwordRef}
        label={t('STRINGS_STRINGS_SIGN_UP_LABEL_PASSWORD')}
        autoCompleteType="new-password"
        returnKeyType="next"
        onSubmitEditing={() => confirmationRef.current?.focus()}
        onFocus={noteInput}
      />
      <Field
        secureTextEntry
        inputRef={confirmationRef}
        label={t('STRINGS_STRINGS_SIGN_UP_LABEL_CONFIRM_PASSWORD')}
        placeholder={t('STRINGS_STRINGS_SIGN_UP_PLACEHOLDER_CONFIRM_PASSWORD')}
        value={confirmation}
        onChangeText={setConfirmation}
        errorMessage={
          confirmation && !isConfirmed
            ? t('STRINGS_STRINGS_SIGN_UP_VALIDATION_ERROR_MESSAGE_CONFIRM_PASSWORD')
            : undefined
        }
        successMessage={t('STRINGS_STRINGS_SIGN_UP_VALIDATION_SUCCESS_MESSAGE_CONFIRM_PASSWORD')}
        autoCompleteType="new-password"
        returnKeyType="next"
        onSubmitEditing={() => nicknameRef.current?.focus()}
        onFocus={noteInput}
      />
      <ProfileFields form={form} nicknameRef={nicknameRef} onInput={noteInput} />
      <Outcome text={failure} />
      <Submit
        label={t('STRINGS_STRINGS_SIGN_UP_SUBMIT')}
        isComplete={isEmailValid && isPasswordValid && isConfirmed && form.isComplete}
        isBusy={isBusy}
        onPress={() => signUp({ email, password }, form.details)}
      />
    </Page>
  )
}

const styles = StyleSheet.create({
  mascot: { width: 35, height: 36 },
})
