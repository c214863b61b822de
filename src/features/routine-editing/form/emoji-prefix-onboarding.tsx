/*
 * Shows a one-time coach mark over the routine form's emoji button and title field. The hook waits
 * until the screen has settled, measures both views through their refs, stores that the
 * explanation was seen and then opens the dialog. The modal only draws highlights at the measured
 * places. Closing it moves the focus to the title field.
 */
import { type RefObject, useEffect, useEffectEvent } from 'react'
import { StyleSheet, type TextInput, type View } from 'react-native'
import { DEFAULT_ICON } from '#/domain/routines/routine-record-template'
import { Emoji } from '#/features/routine-editing/emoji/emoji'
import { t } from '#/localization/translation'
import { kvStorage } from '#/platform/storage'
import { showDialog } from '#/services/modality'
import { Bubble, CoachMark, Spotlight } from '#/ui/coach-mark'
import { gray40 } from '#/ui/colors'
import { measure, type Place } from '#/ui/measure'
import { Paragraph1 } from '#/ui/typography'

const KEY = 'EmojiPrefixOnboardingModal'
/**
 * The spelling is part of the stored key. Changing it would show the explanation again to people
 * who have already seen it.
 */
const SEEN_KEY = 'IS_EMOJI_PREFIX_ONBOADING_ALEADY_SEEN'
/** The time until the screen's opening animation has ended. */
const SETTLED = 500

export const isEmojiPrefixOnboardingSeen = (): boolean => kvStorage.getBoolean(SEEN_KEY) === true

interface EmojiPrefixOnboardingModalProps {
  titleInput: Place
  emojiButton: Place
  onClose(): void
}

const EmojiPrefixOnboardingModal = ({
  titleInput,
  emojiButton,
  onClose,
}: EmojiPrefixOnboardingModalProps) => (
  <CoachMark onClose={onClose}>
    <Spotlight place={emojiButton}>
      <Emoji size={24}>{DEFAULT_ICON}</Emoji>
    </Spotlight>
    <Bubble
      side="above"
      place={emojiButton}
      text={t('EMOJI_PREFIX_ONBOARDING_MODAL_POPUP_LABEL_1')}
    />
    <Spotlight place={titleInput} style={styles.field}>
      <Paragraph1 color={gray40}>{t('EMOJI_PREFIX_ONBOARDING_MODAL_ROUTINE_TITLE')}</Paragraph1>
    </Spotlight>
    <Bubble
      side="below"
      place={titleInput}
      text={t('EMOJI_PREFIX_ONBOARDING_MODAL_POPUP_LABEL_2')}
    />
  </CoachMark>
)

/** Explains once, for the first new routine, that the chosen emoji is also added to the name. */
export function useEmojiPrefixOnboarding(
  isWanted: boolean,
  titleInput: RefObject<TextInput | null>,
  emojiButton: RefObject<View | null>,
): void {
  // An effect event, so the effect below need not list the refs as dependencies. The refs are read
  // when the timer fires, because a view can be missing by then.
  const show = useEffectEvent(async () => {
    const [field, button] = [titleInput.current, emojiButton.current]
    if (!field || !button || isEmojiPrefixOnboardingSeen()) return
    const places = { titleInput: await measure(field), emojiButton: await measure(button) }
    // Stored before the dialog opens, so an explanation that is interrupted still counts as seen.
    kvStorage.set(SEEN_KEY, true)
    showDialog(KEY, close => (
      <EmojiPrefixOnboardingModal
        {...places}
        onClose={() => {
          // Focuses the field only if this call really closed the dialog.
          if (close()) field.focus()
        }}
      />
    ))
  })

  useEffect(() => {
    if (!isWanted) return
    // Leaving the screen within the 500 ms cancels the timer and leaves the flag unset, so the
    // next new routine gets the explanation.
    const timer = setTimeout(() => show(), SETTLED)
    return () => clearTimeout(timer)
  }, [isWanted])
}

const styles = StyleSheet.create({
  field: { alignItems: 'flex-start', paddingHorizontal: 16 },
})
