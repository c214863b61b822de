import { useAtomValue } from 'jotai'
import type { Ref } from 'react'
import {
  TextInput as PlatformTextInput,
  type TextInputProps as PlatformTextInputProps,
} from 'react-native'
import { longestInput } from '#/domain/bounds'
import { getFontFamily } from '#/domain/font-family'
import { languageAtom } from '#/localization/atoms'
import { gray40 } from '#/ui/colors'
import { fontFace, MAX_FONT_SCALE } from '#/ui/font-face'
import { DEFAULT_TEXT_COLOR, DEFAULT_TEXT_FONT_SIZE, FontWeight } from '#/ui/text-presets'
import { useComposition } from './use-composition'

interface PlainTextInputProps
  extends Pick<
    PlatformTextInputProps,
    | 'value'
    | 'defaultValue'
    | 'onChangeText'
    | 'maxLength'
    | 'autoFocus'
    | 'placeholder'
    | 'placeholderTextColor'
    | 'blurOnSubmit'
    | 'multiline'
    | 'returnKeyType'
    | 'returnKeyLabel'
    | 'onSubmitEditing'
    | 'secureTextEntry'
    | 'numberOfLines'
    | 'keyboardType'
    | 'autoCapitalize'
    | 'autoCorrect'
    | 'onBlur'
    | 'onKeyPress'
    | 'aria-label'
    | 'style'
  > {
  inputRef?: Ref<PlatformTextInput>
  disabled?: boolean
  onFocus?(): void
  color?: string
  fontSize?: number
  customFontWeight?: FontWeight
}

/** A text field without frame, margin or padding, for layouts that draw their own. */
export function PlainTextInput({
  inputRef,
  disabled = false,
  onFocus,
  color = DEFAULT_TEXT_COLOR,
  fontSize = DEFAULT_TEXT_FONT_SIZE,
  customFontWeight = FontWeight.regular,
  style,
  ...rest
}: PlainTextInputProps) {
  const family = getFontFamily(useAtomValue(languageAtom))
  return (
    <PlatformTextInput
      maxFontSizeMultiplier={MAX_FONT_SCALE}
      keyboardType="default"
      autoCapitalize="none"
      placeholderTextColor={gray40}
      maxLength={longestInput(rest.multiline, rest.value)}
      {...rest}
      {...useComposition(rest.value)}
      ref={inputRef}
      aria-label={rest['aria-label'] ?? rest.placeholder}
      editable={!disabled}
      onFocus={() => onFocus?.()}
      style={[{ color, fontSize, ...fontFace(family, customFontWeight) }, style]}
    />
  )
}
