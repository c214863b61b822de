/*
 * Lets the user answer a person with one emoji or a written message. The dialog starts with a grid
 * of emoji, whose last tile switches it to the message form; there is no way back except closing.
 * Both ways end in the same `onSend` callback, and the dialog neither sends nor closes by itself,
 * so the caller has to do both.
 */
import { useState } from 'react'
import { Keyboard, KeyboardAvoidingView, StyleSheet, View } from 'react-native'
import { LONGEST_MESSAGE } from '#/domain/bounds'
import { REACTION_EMOJI } from '#/domain/people/notifications'
import { Mascot } from '#/features/settings/parts'
import { t } from '#/localization/translation'
import { device } from '#/platform/device'
import { ActionButton } from '#/ui/buttons'
import { gray60, gray90, opacityGray20 } from '#/ui/colors'
import { errorColor, TextInput } from '#/ui/inputs/text-input'
import { BaseModal, DialogCloseButton } from '#/ui/modals'
import { Pressable } from '#/ui/pressable'
import { RichText } from '#/ui/rich-text'
import { Touchable } from '#/ui/touchable'
import { Headline4, Paragraph3, Text } from '#/ui/typography'
import type { Reaction } from './send-reaction'

/**
 * The length is checked in `onChangeText` as well as by `maxLength`, so a longer text that still
 * arrives is dropped whole and the field keeps the previous draft.
 */
function MessageForm({ onSend }: { onSend(reaction: Reaction): void }) {
  // The draft lives only in this form, so closing the dialog discards it.
  const [message, setMessage] = useState('')
  // The warning element stays mounted and only its text changes, which lets the live region
  // announce it. It appears at exactly the longest length, since the draft cannot grow past that.
  return (
    <View>
      <TextInput
        autoFocus
        multiline
        value={message}
        onChangeText={text => text.length <= LONGEST_MESSAGE && setMessage(text)}
        maxLength={LONGEST_MESSAGE}
        placeholder={t('REACTION_MODAL_MAX_LENGTH_PLACEHOLDER')}
        style={styles.field}
      />
      <Paragraph3 aria-live="polite" color={errorColor} textAlign="center" style={styles.warning}>
        {message.length === LONGEST_MESSAGE && t('REACTION_MODAL_MAX_LENGTH_TEXT')}
      </Paragraph3>
      <ActionButton
        label={t(
          message
            ? 'REACTION_MODAL_SUBMIT_BUTTON_LABEL'
            : 'REACTION_MODAL_CUSTOM_SUBMIT_BUTTON_LABEL',
        )}
        disabled={!message}
        onPress={() => onSend({ message })}
      />
    </View>
  )
}

interface ReactionModalProps {
  nickname: string
  /**
   * Called with `{ emoji }` straight from a tile, or with `{ message }` from the form.
   */
  onSend(reaction: Reaction): void
  onClose(): void
}

export function ReactionModal({ nickname, onSend, onClose }: ReactionModalProps) {
  // Mounting the form through this flag also triggers its `autoFocus`, so the field takes the
  // focus only once writing is chosen.
  const [isWriting, setIsWriting] = useState(false)
  // The card is a Pressable only to dismiss the keyboard; `accessible={false}` and the negative
  // `tabIndex` keep it from being a focus stop that hides the controls inside.
  return (
    <KeyboardAvoidingView behavior="padding" style={StyleSheet.absoluteFill}>
      <View style={styles.room}>
        <BaseModal overlayColor={opacityGray20} onRequestClose={onClose}>
          <Pressable
            accessible={false}
            tabIndex={-1}
            // In a browser, clicks in the field also arrive here, and there is no keyboard to dismiss.
            onPress={device.isWeb ? undefined : Keyboard.dismiss}
            style={styles.card}
          >
            <Headline4 color={gray60} style={styles.title}>
              <RichText
                text={t(isWriting ? 'REACTION_MODAL_CUSTOM_TITLE' : 'REACTION_MODAL_TITLE', {
                  nickname,
                })}
                tags={{
                  color: name => (
                    <Text fontWeight="bold" style={{ color: gray90 }}>
                      {name}
                    </Text>
                  ),
                }}
              />
            </Headline4>
            {isWriting ? (
              <MessageForm onSend={onSend} />
            ) : (
              <View style={styles.grid}>
                {REACTION_EMOJI.map(emoji => (
                  <Touchable key={emoji} onPress={() => onSend({ emoji })} style={styles.tile}>
                    <Text allowFontScaling={false} style={styles.emoji}>
                      {emoji}
                    </Text>
                  </Touchable>
                ))}
                <Touchable
                  aria-label={t('REACTION_MODAL_WRITE_LABEL')}
                  onPress={() => setIsWriting(true)}
                  style={styles.tile}
                >
                  <Mascot picture="customMessageImage" width={45} height={40} />
                </Touchable>
              </View>
            )}
          </Pressable>
          <DialogCloseButton onPress={onClose} />
        </BaseModal>
      </View>
    </KeyboardAvoidingView>
  )
}

/**
 * Three tiles of 33.33% fill a row, and the ratio keeps them square. The minimum height of
 * `warning` reserves its place, so the button below does not jump when the text appears.
 */
const styles = StyleSheet.create({
  room: { flex: 1 },
  card: { gap: 12, padding: 20, cursor: 'auto' },
  title: { marginRight: 28 },
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
  tile: { width: '33.33%', aspectRatio: 1, alignItems: 'center', justifyContent: 'center' },
  emoji: { fontSize: 35, lineHeight: 46 },
  field: { minHeight: 75 },
  warning: { minHeight: 36 },
})
