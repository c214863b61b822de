/*
 * Lays out the title input beside the button that shows the record icon and opens the emoji
 * selector. It keeps no state: the parent supplies both values, the setter, the refs and the focus
 * handlers. An icon can be an emoji or the identifier of a picture, and isCustomizedRecordIcon
 * decides which way it is treated.
 */
import type { Ref } from 'react'
import { StyleSheet, type TextInput, type View } from 'react-native'
import { Emoji } from '#/features/routine-editing/emoji/emoji'
import { t } from '#/localization/translation'
import { getCustomizedRecordIconImage, isCustomizedRecordIcon } from '#/ui/cells'
import { FormRow, IconButtonWrapper, TitleInput } from '#/ui/form/form-components'
import { Image } from '#/ui/image'

interface TitleRowProps {
  title: string
  setTitle(title: string): void
  placeholder: string
  /**
   * For a picture the identifier is left out of the button's label, so that a screen reader does
   * not read it aloud, and the button is disabled.
   */
  icon: string
  openEmojiSelector(): void
  autoFocus?: boolean
  onFocus?(): void
  /** The keyboard's "done" key. */
  onSubmitEditing?(): void
  /**
   * The two refs let the parent reach the input and the emoji button directly, for example to
   * focus or measure them.
   */
  titleInputRef?: Ref<TextInput>
  emojiButtonRef?: Ref<View>
}

/** The name, and the emoji that marks a success. */
export const TitleRow = ({
  title,
  setTitle,
  placeholder,
  icon,
  openEmojiSelector,
  autoFocus,
  onFocus,
  onSubmitEditing,
  titleInputRef,
  emojiButtonRef,
}: TitleRowProps) => (
  <FormRow style={styles.row}>
    <TitleInput
      inputRef={titleInputRef}
      value={title}
      onChangeText={setTitle}
      placeholder={placeholder}
      autoFocus={autoFocus}
      onFocus={onFocus}
      onSubmitEditing={onSubmitEditing}
    />
    <IconButtonWrapper
      ref={emojiButtonRef}
      aria-label={`${t('EMOJI_BUTTON_LABEL')} ${isCustomizedRecordIcon(icon) ? '' : icon}`}
      // A campaign's picture cannot be changed.
      disabled={isCustomizedRecordIcon(icon)}
      onPress={openEmojiSelector}
    >
      {isCustomizedRecordIcon(icon) ? (
        <Image source={getCustomizedRecordIconImage(icon)} style={styles.picture} />
      ) : (
        <Emoji size={24}>{icon}</Emoji>
      )}
    </IconButtonWrapper>
  </FormRow>
)

const styles = StyleSheet.create({
  row: { gap: 8, paddingVertical: 0, paddingHorizontal: 0 },
  picture: { width: 30, height: 30 },
})
