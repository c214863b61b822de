/*
 * Draws the rows of a sign-up form, while the values, setters and validity live in the `form`
 * object that the caller gets from `useProfileForm`. `form.asks` decides whether the gender,
 * birthdate and mobile rows appear; the nickname and the consents are there in any case. Focus
 * moves on to the mobile field from the nickname or the birthdate by way of a shared ref. Changes
 * go straight to the setters of `form`, so a new render shows what would be submitted.
 */
import { type Ref, useRef } from 'react'
import { Keyboard, type TextInput } from 'react-native'
import { isBirthdateEmpty } from '#/domain/people/birthdate'
import type { Consents } from '#/domain/people/consents'
import { LONGEST_MOBILE } from '#/domain/people/form-rules'
import { LONGEST } from '#/domain/people/profile-form'
import { BirthdateTextInput } from '#/features/account/form/birthdate-text-input'
import { Field } from '#/features/account/form/field'
import { fieldProps } from '#/features/account/form/use-form-input'
import { t } from '#/localization/translation'
import { device } from '#/platform/device'
import { useAppSelector } from '#/store/hooks'
import { gray80 } from '#/ui/colors'
import { useLoad } from '#/ui/screen/use-load'
import { Paragraph2 } from '#/ui/typography'
import { getSlicedHashedString } from './invitation-code'
import { SignUpAgree } from './sign-up-agree'
import { SignUpGenderToggle } from './sign-up-gender-toggle'
import type { ProfileForm } from './use-profile-form'

interface ProfileFieldsProps {
  form: ProfileForm
  nicknameRef?: Ref<TextInput>
  genderLabel?: string
  /** Called when the person starts to fill in the fields. */
  onInput?(): void
}

/**
 * Toggling one of these counts as starting to fill in the form. Other names, 'isAllChecked' among
 * them, are toggled without a call of `onInput`.
 */
const optionalConsents: (keyof Consents)[] = ['emailEnabled', 'smsEnabled', 'appPushEnabled']

function InviterField({ inviterUid }: { inviterUid: string }) {
  // Until the code has loaded there is no value, and the disabled field shows an empty text.
  const code = useLoad(inviterUid, () => getSlicedHashedString(inviterUid))
  return (
    <Field disabled label={t('STRINGS_STRINGS_SIGN_UP_LABEL_INVITER')} value={code.value ?? ''} />
  )
}

export function ProfileFields({ form, nicknameRef, genderLabel, onInput }: ProfileFieldsProps) {
  const inviterUid = useAppSelector(({ user }) => user.inviterInfo.userUid)
  // Stays null while the mobile row isn't asked for, so the focus calls below use `?.`. A filled
  // birthdate moves the focus here if no number has been entered; an existing number is left
  // alone.
  const mobileRef = useRef<TextInput>(null)
  const [mobile, , setMobile] = form.mobileInput
  // Decides both the label of the return key and what it does. With 'next' the nickname field
  // hands the focus to the mobile field; with 'done' it hands it to nothing.
  const leadsToMobile = device.system === 'ios' && form.asks.mobile

  return (
    <>
      <Field
        {...fieldProps(form.nicknameInput)}
        inputRef={nicknameRef}
        label={t('STRINGS_STRINGS_SIGN_UP_LABEL_NICKNAME')}
        maxLength={LONGEST.nickname}
        autoCompleteType="nickname"
        returnKeyType={leadsToMobile ? 'next' : 'done'}
        onSubmitEditing={() => leadsToMobile && mobileRef.current?.focus()}
        onFocus={onInput}
      />
      {form.asks.gender && (
        <>
          {!!genderLabel && <Paragraph2 color={gray80}>{genderLabel}</Paragraph2>}
          <SignUpGenderToggle
            gender={form.gender}
            onPressGenderToggle={gender => {
              onInput?.()
              form.setGender(gender)
            }}
          />
        </>
      )}
      {form.asks.birthdate && (
        <BirthdateTextInput
          value={form.birthdate}
          onChange={form.setBirthdate}
          onFilled={() => !mobile && mobileRef.current?.focus()}
          isErrorMessageShown={!form.isBirthdateValid && !isBirthdateEmpty(form.birthdate)}
          isSuccessMessageShown={form.isBirthdateValid}
        />
      )}
      {form.asks.mobile && (
        <Field
          {...fieldProps(form.mobileInput)}
          inputRef={mobileRef}
          label={t('STRINGS_STRINGS_SIGN_UP_LABEL_MOBILE')}
          keyboardType="number-pad"
          autoCompleteType="tel-national"
          onChangeText={text => {
            // This handler stands after the spread `fieldProps`, so it takes the place of one
            // given there and has to store the text itself. At exactly `LONGEST_MOBILE` characters
            // the number is complete and the keyboard closes.
            setMobile(text)
            if (text.length === LONGEST_MOBILE) Keyboard.dismiss()
          }}
          onFocus={onInput}
        />
      )}
      {!!inviterUid && <InviterField inviterUid={inviterUid} />}
      <SignUpAgree
        consents={form.consents}
        isMinorUserCertificationSuccess={form.isCertified}
        onToggle={name => {
          if (optionalConsents.includes(name)) onInput?.()
          form.toggleConsent(name)
        }}
      />
    </>
  )
}
