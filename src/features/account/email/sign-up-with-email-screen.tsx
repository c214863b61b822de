import { useRef } from 'react'
import { StyleSheet, type TextInput } from 'react-native'
import { commonImages } from '#/assets/images'
import { Gender } from '#/domain/enums'
import { splitBirthdate } from '#/domain/people/birthdate'
import { FormRule } from '#/domain/people/form-rules'
import type { UserProfile } from '#/domain/people/user-profile'
import { EmailField, Field } from '#/features/account/form/field'
import { FormHeading, Outcome, Submit } from '#/features/account/form/form-parts'
import { fieldProps, useFormInput } from '#/features/account/form/use-form-input'
import { useNewPassword } from '#/features/account/form/use-new-password'
import { ProfileFields } from '#/features/account/sign-up/profile-fields'
import { useProfileForm } from '#/features/account/sign-up/use-profile-form'
import { useHomeWhenSignedUp } from '#/features/account/use-home-when-signed-up'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { useAppSelector } from '#/store/hooks'
import { Image } from '#/ui/image'
import { Page } from '#/ui/screen/page'
import { useEmailSignUp } from './use-email-sign-up'

/** Answers that a guest has given in the survey are not requested again. */
const listKnown = ({ gender, birthdate, mobile }: UserProfile) => ({
  // `Others` is also the default for guests.
  gender: gender === Gender.Others ? null : gender,
  birthdate: splitBirthdate(birthdate),
  mobile,
})

export default function SignUpWithEmailScreen() {
  const emailInput = useFormInput({ validationRule: FormRule.EMAIL })
  const { password, isAcceptable, passwordField, confirmationField } = useNewPassword(
    t('STRINGS_STRINGS_SIGN_UP_VALIDATION_ERROR_MESSAGE_CONFIRM_PASSWORD'),
  )
  const guest = useAppSelector(({ user }) => user.profile)
  const form = useProfileForm(guest ? listKnown(guest) : {})
  const { isBusy, failure, signUp, answerAccessWord } = useEmailSignUp()
  const passwordRef = useRef<TextInput>(null)
  const nicknameRef = useRef<TextInput>(null)
  const hasBegun = useRef(false)
  useHomeWhenSignedUp()

  const [email, isEmailValid, setEmail] = emailInput

  function noteInput(): void {
    if (!hasBegun.current) trackEvent({ eventName: EventNames.type_first_sign_up_input })
    hasBegun.current = true
  }

  return (
    <Page>
      <FormHeading
        title={t('STRINGS_STRINGS_SIGN_UP_TITLE')}
        text={t('STRINGS_STRINGS_SIGN_UP_WELCOME_MESSAGE')}
        picture={<Image source={commonImages.pelkoDefault} style={styles.mascot} />}
      />
      <EmailField
        {...fieldProps(emailInput)}
        autoFocus
        label={t('STRINGS_STRINGS_SIGN_UP_LABEL_EMAIL')}
        onChangeText={text => {
          setEmail(text)
          answerAccessWord(text)
        }}
        onSubmitEditing={() => passwordRef.current?.focus()}
        onFocus={noteInput}
      />
      <Field
        {...passwordField}
        inputRef={passwordRef}
        label={t('STRINGS_STRINGS_SIGN_UP_LABEL_PASSWORD')}
        onFocus={noteInput}
      />
      <Field
        {...confirmationField}
        label={t('STRINGS_STRINGS_SIGN_UP_LABEL_CONFIRM_PASSWORD')}
        placeholder={t('STRINGS_STRINGS_SIGN_UP_PLACEHOLDER_CONFIRM_PASSWORD')}
        successMessage={t('STRINGS_STRINGS_SIGN_UP_VALIDATION_SUCCESS_MESSAGE_CONFIRM_PASSWORD')}
        returnKeyType="next"
        onSubmitEditing={() => nicknameRef.current?.focus()}
        onFocus={noteInput}
      />
      <ProfileFields form={form} nicknameRef={nicknameRef} onInput={noteInput} />
      <Outcome text={failure} />
      <Submit
        label={t('STRINGS_STRINGS_SIGN_UP_SUBMIT')}
        isComplete={isEmailValid && isAcceptable && form.isComplete}
        isBusy={isBusy}
        onPress={() => signUp({ email, password }, form.details)}
      />
    </Page>
  )
}

const styles = StyleSheet.create({
  mascot: { width: 35, height: 36 },
})
