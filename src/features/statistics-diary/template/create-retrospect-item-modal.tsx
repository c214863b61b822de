/*
 * Shows a dialog with one text field for a new diary question and two buttons. The typed text
 * lives in local state, and both the keyboard's done key and the save button run the same `save`
 * step, which hands the text to `onSave` unless it is blank. Saving does not close the dialog by
 * itself: whoever passes `onSave` has to do that, while the other button calls `onRequestClose`
 * directly.
 */
import { useEffect, useRef, useState } from 'react'
import { KeyboardAvoidingView, StyleSheet, type TextInput, View } from 'react-native'
import { t } from '#/localization/translation'
import { ContainButton } from '#/ui/buttons'
import {
  gray10,
  gray20,
  gray50,
  gray80,
  gray100,
  LIGHT_COLORS,
  opacityGray30,
  routineGreen60,
} from '#/ui/colors'
import { PlainTextInput } from '#/ui/inputs/plain-text-input'
import { BaseModal } from '#/ui/modals'
import { FontWeight, Title16SemiBold, Title17Bold } from '#/ui/text-presets'

/**
 * The input applies this limit to the raw text, so leading and trailing spaces use up part of it.
 */
const LONGEST_LABEL = 25

/**
 * `onSave` receives the text exactly as typed, with outer spaces, so the receiver has to normalize
 * it.
 */
interface CreateRetrospectItemModalProps {
  onSave(label: string): void
  onRequestClose(): void
}

export function CreateRetrospectItemModal({
  onSave,
  onRequestClose,
}: CreateRetrospectItemModalProps) {
  const [label, setLabel] = useState('')
  const field = useRef<TextInput>(null)
  // Not `autoFocus`, because the dialog must first store which element had the focus.
  useEffect(() => field.current?.focus(), [])
  // Text made of spaces counts as blank: '  ' trims to '' and disables the button, while ' a ' can
  // be saved.
  const isBlank = label.trim() === ''
  const save = () => {
    // The check is needed here as well as on the button, because the done key calls `save` without
    // passing through the button's `disabled` state.
    if (!isBlank) onSave(label)
  }
  return (
    <KeyboardAvoidingView behavior="padding" style={styles.room}>
      <View style={styles.room}>
        <BaseModal overlayColor={opacityGray30} onRequestClose={onRequestClose}>
          <View style={styles.form}>
            <Title17Bold color={gray100} textAlign="center">
              {t('RETROSPECT_TEMPLATE_FORM_SCREEN_CREATE_MODAL_TITLE')}
            </Title17Bold>
            <PlainTextInput
              inputRef={field}
              value={label}
              onChangeText={setLabel}
              onSubmitEditing={save}
              blurOnSubmit={false}
              returnKeyType="done"
              maxLength={LONGEST_LABEL}
              placeholder={t('RETROSPECT_TEMPLATE_FORM_SCREEN_TEXT_INPUT_PLACEHOLDER')}
              customFontWeight={label ? FontWeight.medium : FontWeight.regular}
              style={styles.input}
            />
            <View style={styles.buttons}>
              <ContainButton background={gray10} onPress={onRequestClose} style={styles.button}>
                <Title16SemiBold color={gray80}>
                  {t('RETROSPECT_TEMPLATE_FORM_SCREEN_DELETE_CONFIRM_MODAL_NEGATIVE_LABEL')}
                </Title16SemiBold>
              </ContainButton>
              <ContainButton
                background={routineGreen60}
                disabled={isBlank}
                onPress={save}
                style={styles.button}
              >
                <Title16SemiBold color={isBlank ? gray50 : LIGHT_COLORS.white}>
                  {t('RETROSPECT_TEMPLATE_FORM_SCREEN_SAVE')}
                </Title16SemiBold>
              </ContainButton>
            </View>
          </View>
        </BaseModal>
      </View>
    </KeyboardAvoidingView>
  )
}

const styles = StyleSheet.create({
  room: { flex: 1 },
  form: { gap: 20, padding: 20, paddingTop: 24 },
  input: { padding: 12, borderWidth: 1, borderRadius: 8, borderColor: gray20 },
  buttons: { flexDirection: 'row', gap: 8 },
  button: { flex: 1, alignItems: 'center', paddingVertical: 11, borderRadius: 8 },
})
