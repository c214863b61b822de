/*
 * Holds the survey's form state and derives from it what to ask, whether the form is still
 * untouched, and the answers to send. Details that the profile already has are copied into the
 * answers instead of being asked. Job and occupation come from the caller; the other inputs live
 * here.
 */
import { useAtomValue } from 'jotai'
import { useState } from 'react'
import { isValidDateString } from '#/domain/dates'
import { Gender } from '#/domain/enums'
import { Language } from '#/domain/language'
import {
  isBirthdateEmpty,
  isCalendarBirthdate,
  joinBirthdate,
  splitBirthdate,
} from '#/domain/people/birthdate'
import { FormRule } from '#/domain/people/form-rules'
import type { UserProfile } from '#/domain/people/user-profile'
import { useFormInput } from '#/features/account/form/use-form-input'
import { languageAtom } from '#/localization/atoms'
import type { Answers } from './survey-records'

/** The survey asks only for details that the profile lacks. */
export function useSurvey(profile: UserProfile, { job, occupation } = { job: '', occupation: '' }) {
  const language = useAtomValue(languageAtom)
  const storedBirthdate = profile.birthdate ?? ''
  // The stored date only sets the initial state. A later change of the profile alters what is
  // asked, but not the parts entered here.
  const [birthdate, setBirthdate] = useState(splitBirthdate(storedBirthdate))
  const [pickedGender, setGender] = useState<Gender | null>(null)
  const mobileInput = useFormInput({ validationRule: FormRule.MOBILE })
  const [reason, setReason] = useState('')

  const [mobile, isMobileValid] = mobileInput
  // Gender.Others counts as not yet answered. The mobile number is asked only in Korean; in other
  // languages a missing number is sent as an empty string.
  const asks = {
    birthdate: !isValidDateString(storedBirthdate),
    gender: profile.gender === Gender.Others,
    mobile: !profile.mobile && language === Language.KO,
  }
  const isBirthdateValid = isCalendarBirthdate(birthdate)
  // Stays null while the question is asked and nothing is picked, which keeps answers null even if
  // isComplete is true.
  const gender = asks.gender ? pickedGender : profile.gender
  // A question that is not asked cannot block the form. Job and reason are needed in every case,
  // while an empty occupation is accepted.
  const isComplete =
    (!asks.birthdate || isBirthdateValid) &&
    (!asks.mobile || isMobileValid) &&
    Boolean(job && reason)

  /** Null if an answer is missing. */
  const answers: Answers | null =
    isComplete && gender !== null
      ? {
          birthdate: asks.birthdate ? joinBirthdate(birthdate) : storedBirthdate,
          mobile: asks.mobile ? mobile : (profile.mobile ?? ''),
          gender,
          job,
          occupation,
          reason,
        }
      : null

  return {
    asks,
    answers,
    isUntouched:
      (!asks.birthdate || isBirthdateEmpty(birthdate)) &&
      (!asks.mobile || !mobile) &&
      (!asks.gender || pickedGender === null) &&
      !job &&
      !reason,
    birthdate,
    setBirthdate,
    isBirthdateValid,
    gender,
    setGender,
    mobileInput,
    reason,
    setReason,
  }
}
