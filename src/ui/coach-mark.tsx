/** A first-use hint: a bubble explains one element, which stays lit while the screen is dimmed. */
import { type ReactNode, useEffectEvent, useLayoutEffect } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { t } from '#/localization/translation'
import { onAnyKey } from '#/platform/dialog-focus'
import { setInert } from '#/platform/inert'
import { cardOutline, gray10, LIGHT_COLORS, opacityGray60, white } from '#/ui/colors'
import { RoundTriangleDownIcon } from '#/ui/icons'
import { RoundTriangleTopIcon } from '#/ui/icons/later'
import type { Place } from '#/ui/measure'
import { BaseModalWithoutWrapper } from '#/ui/modals'
import { Pressable } from '#/ui/pressable'
import { Title15Bold } from '#/ui/text-presets'

/** The body of a dialog. Any press or key closes it, including the back button. */
export function CoachMark({ onClose, children }: { onClose(): void; children: ReactNode }) {
  const close = useEffectEvent(onClose)
  useLayoutEffect(() => onAnyKey(() => close()), [])
  return (
    <BaseModalWithoutWrapper isFullScreen overlayColor={opacityGray60} onRequestClose={onClose}>
      <View style={[StyleSheet.absoluteFill, styles.texts]}>{children}</View>
      <Pressable
        role="button"
        aria-label={t('COMMON_CLOSE')}
        onPress={onClose}
        style={[StyleSheet.absoluteFill, styles.close]}
      />
    </BaseModalWithoutWrapper>
  )
}

interface SpotlightProps {
  place: Place
  style?: StyleProp<ViewStyle>
  children: ReactNode
}

/** The lit copy of an element at its measured place, hidden from screen readers and keyboard. */
export const Spotlight = ({ place, style, children }: SpotlightProps) => (
  <View aria-hidden ref={view => setInert(view, true)} style={[styles.spotlight, style, place]}>
    {children}
  </View>
)

const bubbleColor = LIGHT_COLORS.gray90
const tip = { width: 20, height: 16, fillColor: bubbleColor }

interface BubbleProps {
  text: string
  /** The element that the bubble points at. */
  place: Place
  /** "below" aligns the bubble with the element's left edge, "above" with its right edge. */
  side: 'above' | 'below'
}

export function Bubble({ text, place: { left, top, width, height }, side }: BubbleProps) {
  const bubble = (
    <View style={styles.bubble}>
      <Title15Bold color={LIGHT_COLORS.white}>{text}</Title15Bold>
    </View>
  )
  return side === 'above' ? (
    <View style={[styles.above, { width: left + width, height: top }]}>
      {bubble}
      <View style={styles.tipDown}>
        <RoundTriangleDownIcon {...tip} />
      </View>
    </View>
  ) : (
    <View style={[styles.below, { left, top: top + height }]}>
      <View style={styles.tipUp}>
        <RoundTriangleTopIcon {...tip} />
      </View>
      {bubble}
    </View>
  )
}

const styles = StyleSheet.create({
  // The texts precede the close button in the tree, to be read first, but are drawn above it.
  texts: { zIndex: 1, pointerEvents: 'none' },
  close: { cursor: 'auto' },
  spotlight: {
    position: 'absolute',
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 8,
    borderColor: gray10,
    backgroundColor: white,
  },
  bubble: {
    ...cardOutline,
    maxWidth: 260,
    paddingVertical: 10,
    paddingHorizontal: 14,
    borderRadius: 8,
    backgroundColor: bubbleColor,
  },
  above: {
    position: 'absolute',
    top: 0,
    left: 0,
    alignItems: 'flex-end',
    justifyContent: 'flex-end',
    paddingRight: 10,
    paddingBottom: 2,
  },
  below: {
    position: 'absolute',
    right: 0,
    alignItems: 'flex-start',
    paddingTop: 2,
    paddingLeft: 4,
  },
  tipDown: { marginTop: -6, marginRight: 12 },
  tipUp: { marginBottom: -6, marginLeft: 16 },
})
