import { useState } from 'react'
import { StyleSheet } from 'react-native'
import { t } from '#/localization/translation'
import { gray20, gray80, routineGreen60 } from '#/ui/colors'
import { XIcon } from '#/ui/icons'
import { PlainTextInput } from '#/ui/inputs'
import { Touchable } from '#/ui/touchable'
import { Headline5 } from '#/ui/typography'
import { pill } from './pill'

const LONGEST_TITLE = 15

interface NewEntryFieldProps {
  onSubmit?(title: string): void
  onFocus?(): void
  onBlur?(): void
}

export function NewEntryField({ onSubmit, onFocus, onBlur }: NewEntryFieldProps) {
  const [title, setTitle] = useState('')
  const submit = () => {
    if (title.trim()) onSubmit?.(title)
    setTitle('')
  }
  return (
    <>
      <PlainTextInput
        value={title}
        maxLength={LONGEST_TITLE}
        placeholder={t('ASSETS_COMMON_ONBOARDING_ROUTINE_LIST_TEXT_INPUT_PLACEHOLDER')}
        returnKeyType="done"
        onChangeText={setTitle}
        onSubmitEditing={submit}
        onFocus={onFocus}
        onBlur={() => onBlur?.()}
        style={[pill, styles.newEntry]}
      />
      {!!title && (
        <Touchable hitSlop={12} onPress={submit}>
          <Headline5 color={routineGreen60}>
            {t('ASSETS_COMMON_ONBOARDING_ROUTINE_LIST_SAVE')}
          </Headline5>
        </Touchable>
      )}
    </>
  )
}

interface OwnEntryFieldProps {
  title: string
  backgroundColor: string
  onFocus?(): void
  /** Called when the field loses the focus. */
  onEdited(title: string): void
  onDelete(): void
}

export function OwnEntryField({
  title,
  backgroundColor,
  onFocus,
  onEdited,
  onDelete,
}: OwnEntryFieldProps) {
  const [text, setText] = useState(title)
  return (
    <>
      <PlainTextInput
        value={text}
        maxLength={LONGEST_TITLE}
        placeholder={t('STRINGS_STRINGS_ROUTINE_FORM_PLACEHOLDER_TITLE')}
        returnKeyType="done"
        onChangeText={setText}
        onFocus={onFocus}
        onBlur={() => onEdited(text)}
        style={[pill, styles.ownEntry, { backgroundColor }]}
      />
      <Touchable
        aria-label={`${t('ORGANIZE_ITEM_SCREEN_DELETE_BUTTON_LABEL')}: ${title}`}
        onPress={onDelete}
      >
        <XIcon width={30} height={30} fillColor={gray80} />
      </Touchable>
    </>
  )
}

const styles = StyleSheet.create({
  newEntry: { minWidth: 170, borderColor: gray20, boxShadow: 'none' },
  ownEntry: { minWidth: 0 },
})
