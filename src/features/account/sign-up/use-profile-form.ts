/*
 * Holds what the person enters while signing up and derives from it which rows to ask for, whether
 * the form is complete and what to submit. Details known from a provider become the starting
 * values, and those that are good enough are not asked for again. The guardian's certification is
 * read from the store, since another screen sets it. The screen submits `details`, while the field
 * components work with the inputs and setters.
 */
import { useAtomValue } from 'jotai'
import { useState } from 'react'
import { Gender } from '#/domain/enums'
import { Language } from '#/domain/language'
import {
  type BirthdateParts,
  joinBirthdate,
  passesSignUpBirthdate,
  splitBirthdate,
} from '#/domain/people/birthdate'
import {
  type Consents,
  hasRequiredConsents,
  noConsents,
  toggleConsent,
} from '#/domain/people/consents'
import { FormRule, passesRule } from '#/domain/people/form-rules'
import { fitNickname } from '#/domain/people/profile-form'
import { useFormInput } from '#/features/account/form/use-form-input'
import { countryAtom, languageAtom } from '#/localization/atoms'
import { useAppSelector } from '#/store/hooks'

/** Details that a provider has returned. */
interface Known {
  nickname?: string
  gender?: Gender | null
  birthdate?: BirthdateParts
  mobile?: string | null
}

/** The state of both sign-up forms. */
export function useProfileForm(known: Known = {}) {
  const country = useAtomValue(countryAtom)
  const language = useAtomValue(languageAtom)
  const isCertified = useAppSelector(({ appState }) => appState.isMinorUserCertificationSuccess)
  const knownBirthdate = known.birthdate ?? splitBirthdate()
  const knownMobile = known.mobile ?? ''

  const nicknameInput = useFormInput({
    validationRule: FormRule.NICKNAME,
    defaultValue: fitNickname(known.nickname ?? ''),
  })
  // An invalid number from the provider still becomes the starting text, so the person can correct
  // it rather than type it anew.
  const mobileInput = useFormInput({ validationRule: FormRule.MOBILE, defaultValue: knownMobile })
  // The gender has a value from the start, `Gender.Female` if none is known, so `isComplete` has
  // no need to check it.
  const [gender, setGender] = useState(known.gender ?? Gender.Female)
  const [birthdate, setBirthdate] = useState(knownBirthdate)
  const [consents, setConsents] = useState(noConsents)

  const [nickname, isNicknameValid] = nicknameInput
  const [mobile, isMobileValid] = mobileInput
  const isBirthdateValid = passesSignUpBirthdate(birthdate)
  // Both must hold. For country 'KR' with a language other than Korean, the mobile row is left out
  // and an empty or invalid number doesn't keep the form from being complete.
  const needsMobile = country === 'KR' && language === Language.KO
  const { smsEnabled, emailEnabled, appPushEnabled } = consents

  return {
    /** Depends on the initial values only, so that no row disappears while the person is typing. */
    asks: {
      gender: known.gender == null,
      birthdate: !passesSignUpBirthdate(knownBirthdate),
      mobile: needsMobile && !passesRule(FormRule.MOBILE, knownMobile),
    },
    nicknameInput,
    mobileInput,
    gender,
    setGender,
    birthdate,
    setBirthdate,
    isBirthdateValid,
    consents,
    isCertified,
    // Works on the latest consents and not on those of the last render, so two toggles in quick
    // succession both take effect.
    toggleConsent: (name: keyof Consents) => setConsents(before => toggleConsent(before, name)),
    isComplete:
      isNicknameValid &&
      isBirthdateValid &&
      (isMobileValid || !needsMobile) &&
      hasRequiredConsents(consents, isCertified),
    details: {
      nickname,
      gender,
      mobile,
      birthdate: joinBirthdate(birthdate),
      smsEnabled,
      emailEnabled,
      appPushEnabled,
    },
  }
}

/**
 * Derived from the hook, so a change to what it returns reaches the components that take a `form`
 * as a type error or a new member.
 */
export type ProfileForm = ReturnType<typeof useProfileForm>
