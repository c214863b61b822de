import { useAtomValue } from 'jotai'
import { type Ref, useState } from 'react'
import {
  TextInput as PlatformTextInput,
  type TextInputProps as PlatformTextInputProps,
  StyleSheet,
  View,
} from 'react-native'
import { longestInput } from '#/domain/bounds'
import { getFontFamily } from '#/domain/font-family'
import { languageAtom } from '#/localization/atoms'
import {
  black,
  gray10,
  gray40,
  gray80,
  isLightTheme,
  lightGreen40,
  lightRed40,
  lightRed50,
  white,
} from '#/ui/colors'
import { fontFace, MAX_FONT_SCALE } from '#/ui/font-face'
import { parsePadding } from '#/ui/lengths'
import { Paragraph2, Paragraph3 } from '#/ui/typography'
import { useComposition } from './use-composition'

type PassedOn = Pick<
  PlatformTextInputProps,
  | 'value'
  | 'defaultValue'
  | 'onChangeText'
  | 'maxLength'
  | 'autoFocus'
  | 'placeholder'
  | 'blurOnSubmit'
  | 'multiline'
  | 'returnKeyType'
  | 'returnKeyLabel'
  | 'onSubmitEditing'
  | 'secureTextEntry'
  | 'keyboardType'
  | 'autoCapitalize'
  | 'autoCorrect'
  | 'textAlignVertical'
  | 'style'
  | 'onBlur'
  | 'aria-label'
>

interface TextInputProps extends PassedOn {
  inputRef?: Ref<PlatformTextInput>
  /** The default is `password` for password fields and `off` for all others. */
  autoCompleteType?: PlatformTextInputProps['autoComplete']
  disabled?: boolean
  onFocus?(): void
  label?: string
  /** Both messages are hidden while the user types. */
  errorMessage?: string
  successMessage?: string
  successMessageColor?: string
  /** Shows the messages while typing. For a field that alone enables or disables a button. */
  hasLiveMessage?: boolean
  /** Removes the maximum width. */
  fill?: boolean
  padding?: number
  fontSize?: number
  /** The side margins and, optionally, the bottom margin: "30px 30px". */
  marginLeftRight?: string
  inputMarginTopBottom?: number
}

/** The red of the light theme is too dark to read on a dark screen. */
export const errorColor = isLightTheme ? lightRed40 : lightRed50

interface FieldMessageProps {
  error?: string
  success?: string
  successColor?: string
}

/** The message below a field. Screen readers announce errors. */
export function FieldMessage({ error, success, successColor = lightGreen40 }: FieldMessageProps) {
  if (error)
    return (
      <Paragraph3 role="alert" color={errorColor} style={styles.error}>
        {error}
      </Paragraph3>
    )
  return !!success && <Paragraph3 color={successColor}>{success}</Paragraph3>
}

/** A labelled form field. `PlainTextInput` is for layouts that draw their own frame. */
export function TextInput({
  inputRef,
  autoCompleteType,
  disabled = false,
  onFocus,
  onBlur,
  label,
  errorMessage,
  successMessage,
  successMessageColor,
  hasLiveMessage = false,
  fill = false,
  padding = 16,
  fontSize,
  marginLeftRight = '0px',
  inputMarginTopBottom = 4,
  multiline,
  secureTextEntry,
  value,
  style,
  onChangeText,
  onSubmitEditing,
  ...rest
}: TextInputProps) {
  const [isWriting, setIsWriting] = useState(false)
  const family = getFontFamily(useAtomValue(languageAtom))
  const { paddingRight: marginHorizontal, paddingBottom: marginBottom } = parsePadding(
    `0px ${marginLeftRight}`,
  )

  return (
    <View style={[!fill && styles.limited, { marginHorizontal, marginBottom }]}>
      {!!label && <Paragraph2 color={gray80}>{label}</Paragraph2>}
      <PlatformTextInput
        maxFontSizeMultiplier={MAX_FONT_SCALE}
        keyboardType="default"
        autoCapitalize="none"
        // Single lines are names, ids and addresses.
        autoCorrect={!!multiline}
        textAlignVertical={multiline ? 'top' : 'auto'}
        placeholderTextColor={gray40}
        maxLength={longestInput(multiline, value)}
        {...rest}
        ref={inputRef}
        aria-label={rest['aria-label'] ?? label ?? rest.placeholder}
        autoComplete={autoCompleteType ?? (secureTextEntry ? 'password' : 'off')}
        {...useComposition(value)}
        multiline={multiline}
        secureTextEntry={secureTextEntry}
        editable={!disabled}
        onFocus={() => {
          setIsWriting(true)
          onFocus?.()
        }}
        onChangeText={text => {
          setIsWriting(true)
          onChangeText?.(text)
        }}
        onSubmitEditing={event => {
          setIsWriting(false)
          onSubmitEditing?.(event)
        }}
        onBlur={event => {
          setIsWriting(false)
          onBlur?.(event)
        }}
        style={[
          styles.field,
          {
            padding,
            marginVertical: inputMarginTopBottom,
            ...fontFace(family, 'Regular'),
            fontSize: fontSize ?? 14,
            lineHeight: fontSize ? fontSize * 1.2 : 19,
          },
          style,
        ]}
      />
      {(hasLiveMessage || !isWriting) && (
        <FieldMessage
          error={errorMessage}
          success={value && successMessage}
          successColor={successMessageColor}
        />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  limited: { maxWidth: 500 },
  field: {
    width: '100%',
    borderWidth: 1,
    borderRadius: 5,
    borderColor: gray10,
    backgroundColor: white,
    color: black,
    overflow: 'hidden',
  },
  error: { fontSize: 13, lineHeight: 19 },
})
