import { type RefObject, useEffect, useEffectEvent } from 'react'
import { StyleSheet, type TextInput, View, type ViewStyle } from 'react-native'
import { DEFAULT_ICON } from '#/domain/routines/routine-record-template'
import { Emoji } from '#/features/routine-editing/emoji/emoji'
import { t } from '#/localization/translation'
import { kvStorage } from '#/platform/storage'
import { getWindowLeft } from '#/platform/window'
import { dismissOwn, showModal } from '#/services/modality'
import { gray10, gray40, LIGHT_COLORS, opacityGray60, white } from '#/ui/colors'
import { RoundTriangleDownIcon, RoundTriangleTopIcon } from '#/ui/icons'
import { BaseModalWithoutWrapper } from '#/ui/modals'
import { Title15Bold } from '#/ui/text-presets'
import { Paragraph1 } from '#/ui/typography'

const KEY = 'EmojiPrefixOnboardingModal'
const SEEN_KEY = 'IS_EMOJI_PREFIX_ONBOADING_ALEADY_SEEN'
/** By then the screen has come to rest. */
const SETTLED = 500

export const isEmojiPrefixOnboardingSeen = (): boolean => kvStorage.getBoolean(SEEN_KEY) === true

interface Place {
  left: number
  top: number
  width: number
  height: number
}

const measure = (view: Pick<View, 'measureInWindow'>): Promise<Place> =>
  new Promise(resolve =>
    view.measureInWindow((left, top, width, height) =>
      resolve({ left: left - getWindowLeft(), top, width, height }),
    ),
  )

interface EmojiPrefixOnboardingModalProps {
  titleInput: Place
  emojiButton: Place
  onClose(): void
}

const bubbleColor = LIGHT_COLORS.gray90

const Bubble = ({ text, style }: { text: string; style: ViewStyle }) => (
  <View style={[styles.bubble, style]}>
    <Title15Bold color={LIGHT_COLORS.white}>{text}</Title15Bold>
  </View>
)

/** Copies of field and button shine through the veil, each with a word about it. */
function EmojiPrefixOnboardingModal({
  titleInput,
  emojiButton,
  onClose,
}: EmojiPrefixOnboardingModalProps) {
  const below = titleInput.top + titleInput.height
  return (
    <BaseModalWithoutWrapper isFullScreen overlayColor={opacityGray60} onRequestClose={onClose}>
      <View style={[StyleSheet.absoluteFill, styles.throughTouches]}>
        <View style={[styles.copy, styles.field, titleInput]}>
          <Paragraph1 color={gray40}>{t('EMOJI_PREFIX_ONBOARDING_MODAL_ROUTINE_TITLE')}</Paragraph1>
        </View>
        <View style={[styles.tip, { top: below + 2, left: titleInput.left + 20 }]}>
          <RoundTriangleTopIcon width={20} height={16} fillColor={bubbleColor} />
        </View>
        <Bubble
          text={t('EMOJI_PREFIX_ONBOARDING_MODAL_POPUP_LABEL_2')}
          style={{ top: below + 12, left: titleInput.left + 4 }}
        />
        <View style={[styles.copy, emojiButton]}>
          <Emoji size={24}>{DEFAULT_ICON}</Emoji>
        </View>
        <View style={[styles.above, { height: emojiButton.top - 12 }]}>
          <Bubble
            text={t('EMOJI_PREFIX_ONBOARDING_MODAL_POPUP_LABEL_1')}
            style={styles.aboveBubble}
          />
        </View>
        <View style={[styles.tip, { top: emojiButton.top - 18, right: 38 }]}>
          <RoundTriangleDownIcon width={20} height={16} fillColor={bubbleColor} />
        </View>
      </View>
    </BaseModalWithoutWrapper>
  )
}

/** Shows once, over the first new routine, how the chosen emoji also goes before the name. */
export function useEmojiPrefixOnboarding(
  isWanted: boolean,
  titleInput: RefObject<TextInput | null>,
  emojiButton: RefObject<View | null>,
): void {
  const show = useEffectEvent(async () => {
    const [field, button] = [titleInput.current, emojiButton.current]
    if (!field || !button || isEmojiPrefixOnboardingSeen()) return
    const places = { titleInput: await measure(field), emojiButton: await measure(button) }
    kvStorage.set(SEEN_KEY, true)
    const close = () => {
      if (dismissOwn(KEY)) field.focus()
    }
    showModal({
      key: KEY,
      priority: 1,
      dismiss: 'interaction',
      absoluteFill: true,
      body: <EmojiPrefixOnboardingModal {...places} onClose={close} />,
    })
  })

  useEffect(() => {
    if (!isWanted) return
    const timer = setTimeout(() => show(), SETTLED)
    return () => clearTimeout(timer)
  }, [isWanted])
}

const styles = StyleSheet.create({
  throughTouches: { pointerEvents: 'none' },
  copy: {
    position: 'absolute',
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 8,
    borderColor: gray10,
    backgroundColor: white,
  },
  field: { alignItems: 'flex-start', paddingHorizontal: 16 },
  tip: { position: 'absolute' },
  bubble: {
    position: 'absolute',
    maxWidth: 260,
    paddingVertical: 10,
    paddingHorizontal: 14,
    borderRadius: 8,
    backgroundColor: bubbleColor,
  },
  above: { position: 'absolute', top: 0, left: 0, right: 0 },
  aboveBubble: { right: 26, bottom: 0 },
})
