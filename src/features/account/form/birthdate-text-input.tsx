import { useAtomValue } from 'jotai'
import { Fragment, useRef, useState } from 'react'
import { Platform, StyleSheet, TextInput, View } from 'react-native'
import { type BirthdateParts, isBirthdateFilled } from '#/domain/people/birthdate'
import { fontFamilyAtom } from '#/localization/atoms'
import { t } from '#/localization/translation'
import { black, gray10, gray30, gray40, gray80 } from '#/ui/colors'
import { fontFace, MAX_FONT_SCALE } from '#/ui/font-face'
import { FieldMessage } from '#/ui/inputs/text-input'
import { Paragraph2 } from '#/ui/typography'
import { FIELD_HEIGHT } from './field'

type Part = keyof BirthdateParts

/** A part is complete when it is as long as its placeholder. */
const placeholders = { year: 'yyyy', month: 'mm', day: 'dd' }
const partsByLetter: Record<string, Part> = { Y: 'year', M: 'month', D: 'day' }

/** Browsers and React Native use different autofill names. */
const autofillName = (part: Part) =>
  `${Platform.OS === 'web' ? 'bday' : 'birthdate'}-${part}` as `birthdate-${Part}`

interface BirthdateTextInputProps {
  label?: string
  /** For example `MDY`. */
  order?: string
  value: BirthdateParts
  onChange(change: (value: BirthdateParts) => BirthdateParts): void
  /** Called when the last part is complete, to focus the form's next field. */
  onFilled?(): void
  /** The message is hidden until the fields are complete or lose the focus. */
  isErrorMessageShown: boolean
  isSuccessMessageShown: boolean
}

/** Three fields in one frame. When a field is complete, the focus moves to the next one. */
export function BirthdateTextInput({
  label = t('SIGN_UP_SCREEN_BIRTH_DATE_TEXT_INPUT_BIRTH_DATE'),
  order = 'YMD',
  value,
  onChange,
  onFilled,
  isErrorMessageShown,
  isSuccessMessageShown,
}: BirthdateTextInputProps) {
  const font = fontFace(useAtomValue(fontFamilyAtom), 'Regular')
  const fields = useRef<(TextInput | null)[]>([])
  const [isWriting, setIsWriting] = useState(false)
  const parts = Array.from(order).flatMap(letter => partsByLetter[letter] ?? [])
  const isFull = parts.every(part => value[part].length === placeholders[part].length)

  function type(part: Part, index: number, text: string): void {
    // Autofill changes all three parts before the next render.
    onChange(before => ({ ...before, [part]: text }))
    if (text.length < placeholders[part].length) return
    const next = parts[index + 1]
    if (!next) onFilled?.()
    else if (!value[next]) fields.current[index + 1]?.focus()
  }

  return (
    <View role="group" aria-label={label} style={styles.room}>
      <Paragraph2 color={gray80}>{label}</Paragraph2>
      <View style={styles.frame}>
        {parts.map((part, index) => (
          <Fragment key={part}>
            {index > 0 && <View style={styles.dash} />}
            <TextInput
              ref={field => {
                fields.current[index] = field
              }}
              aria-label={`${label} ${placeholders[part]}`}
              value={value[part]}
              onFocus={() => setIsWriting(true)}
              onBlur={() => setIsWriting(false)}
              onChangeText={text => type(part, index, text)}
              onKeyPress={({ nativeEvent }) => {
                if (nativeEvent.key === 'Backspace' && !value[part])
                  fields.current[index - 1]?.focus()
              }}
              placeholder={placeholders[part]}
              placeholderTextColor={gray40}
              maxLength={placeholders[part].length}
              inputMode="numeric"
              autoComplete={autofillName(part)}
              maxFontSizeMultiplier={MAX_FONT_SCALE}
              style={[styles.part, font]}
            />
          </Fragment>
        ))}
      </View>
      {isErrorMessageShown && (isFull || !isWriting) && (
        <FieldMessage error={t('SIGN_UP_SCREEN_BIRTH_DATE_TEXT_INPUT_ERROR_MESSAGE')} />
      )}
      {isSuccessMessageShown && isBirthdateFilled(value) && (
        <FieldMessage success={t('SIGN_UP_SCREEN_BIRTH_DATE_TEXT_INPUT_SUCCESS_MESSAGE')} />
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  room: { minHeight: FIELD_HEIGHT },
  frame: {
    flexDirection: 'row',
    alignItems: 'center',
    marginVertical: 4,
    borderWidth: 1,
    borderRadius: 5,
    borderColor: gray10,
  },
  part: { flex: 1, minWidth: 0, minHeight: 51, fontSize: 14, textAlign: 'center', color: black },
  dash: { width: 8, height: 1, backgroundColor: gray30 },
})
