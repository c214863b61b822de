import { useState } from 'react'
import { FormRule, passesRule } from '#/domain/people/form-rules'
import { namesApp } from '#/domain/people/profile-form'
import { type TranslationKey, t } from '#/localization/translation'

type Texts = [placeholder: TranslationKey, error: TranslationKey, success: TranslationKey]

const passwordTexts: Texts = [
  'STRINGS_STRINGS_SIGN_UP_PLACEHOLDER_PASSWORD',
  'STRINGS_STRINGS_SIGN_UP_VALIDATION_ERROR_MESSAGE_PASSWORD',
  'STRINGS_STRINGS_SIGN_UP_VALIDATION_SUCCESS_MESSAGE_PASSWORD',
]

const textsByRule: Partial<Record<FormRule, Texts>> = {
  [FormRule.EMAIL]: [
    'STRINGS_STRINGS_SIGN_UP_PLACEHOLDER_EMAIL',
    'STRINGS_STRINGS_SIGN_UP_VALIDATION_ERROR_MESSAGE_EMAIL',
    'STRINGS_STRINGS_SIGN_UP_VALIDATION_SUCCESS_MESSAGE_EMAIL',
  ],
  [FormRule.SIGNINPASSWORD]: passwordTexts,
  [FormRule.PASSWORD]: passwordTexts,
  [FormRule.NICKNAME]: [
    'STRINGS_STRINGS_SIGN_UP_PLACEHOLDER_NICKNAME',
    'STRINGS_STRINGS_SIGN_UP_VALIDATION_ERROR_MESSAGE_NICKNAME',
    'STRINGS_STRINGS_SIGN_UP_VALIDATION_SUCCESS_MESSAGE_NICKNAME',
  ],
  [FormRule.MOBILE]: [
    'STRINGS_STRINGS_SIGN_UP_PLACEHOLDER_MOBILE',
    'STRINGS_STRINGS_SIGN_UP_VALIDATION_ERROR_MESSAGE_MOBILE',
    'STRINGS_STRINGS_SIGN_UP_VALIDATION_SUCCESS_MESSAGE_MOBILE',
  ],
  [FormRule.BIRTHDATE]: [
    'STRINGS_STRINGS_SIGN_UP_PLACEHOLDER_BIRTH_DATE',
    'STRINGS_STRINGS_SIGN_UP_VALIDATION_ERROR_MESSAGE_BIRTHDATE',
    'STRINGS_STRINGS_SIGN_UP_VALIDATION_SUCCESS_MESSAGE_BIRTHDATE',
  ],
}

export type FormInput = [
  value: string,
  isValid: boolean,
  setValue: (value: string) => void,
  placeholder: string,
  errorText: string,
  successText: string,
]

/** The state of a validated field, with its texts. */
export function useFormInput({
  validationRule,
  defaultValue = '',
}: {
  validationRule: FormRule
  defaultValue?: string
}): FormInput {
  const [value, setValue] = useState(defaultValue)
  const texts = textsByRule[validationRule]?.map(key => t(key)) ?? []
  const [placeholder = '', ruleError = '', success = ''] = texts
  const isAppName = validationRule === FormRule.NICKNAME && namesApp(value)
  const error = isAppName ? t('EDIT_PROFILE_SCREEN_NICKNAME_OF_APP') : ruleError
  return [value, passesRule(validationRule, value), setValue, placeholder, error, success]
}

/** Props for `TextInput`. An empty field shows no error. */
export const fieldProps = ([value, isValid, setValue, placeholder, error, success]: FormInput) => ({
  value,
  onChangeText: setValue,
  placeholder,
  errorMessage: value && !isValid ? error : undefined,
  successMessage: success,
})
