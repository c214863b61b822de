import { useRef, useState } from 'react'
import type { TextInput } from 'react-native'
import { FormRule } from '#/domain/people/form-rules'
import type { FieldProps } from './field'
import { fieldProps, useFormInput } from './use-form-input'

const hiddenEntry = { secureTextEntry: true, autoCompleteType: 'new-password' } as const

/** A password that has to be typed twice. */
export function useNewPassword(mismatchText: string) {
  const input = useFormInput({ validationRule: FormRule.PASSWORD })
  const [password, isValid] = input
  const [confirmation, setConfirmation] = useState('')
  const confirmationRef = useRef<TextInput>(null)
  const isConfirmed = confirmation === password

  return {
    password,
    hasInput: Boolean(password || confirmation),
    isAcceptable: isValid && isConfirmed,
    passwordField: {
      ...hiddenEntry,
      ...fieldProps(input),
      returnKeyType: 'next',
      onSubmitEditing: () => confirmationRef.current?.focus(),
    } satisfies FieldProps,
    confirmationField: {
      ...hiddenEntry,
      inputRef: confirmationRef,
      value: confirmation,
      onChangeText: setConfirmation,
      errorMessage: confirmation && !isConfirmed ? mismatchText : undefined,
    } satisfies FieldProps,
  }
}
