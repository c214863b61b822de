import { type ReactNode, useEffect, useEffectEvent, useId, useRef } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import Animated, { FadeIn } from 'react-native-reanimated'
import { holdFocus } from '#/platform/dialog-focus'
import { cardOutline, gray20, isLightTheme, white } from '#/ui/colors'
import { CuedScrollView } from '#/ui/layout/cued-scroll-view'
import { Pressable } from '#/ui/pressable'
import { useAndroidBackButtonHandler } from './android-back-button'

/** An animation of the style: an entering one would fix the size that the card has at its end. */
const rise = {
  animationName: {
    from: { opacity: 0, transform: [{ scale: 0.95 }] },
    to: { opacity: 1, transform: [{ scale: 1 }] },
  },
  animationDuration: 160,
}

interface ModalFrameProps {
  /** A press beside the dialog, the back button or Escape. Without it they do nothing. */
  onRequestClose?(): void
  /** What screen readers call the ground beside the dialog, if no button of its own closes it. */
  closeLabel?: string
  overlayColor?: string
  children: ReactNode
}

interface FrameProps extends ModalFrameProps {
  /** The dialog has the whole screen, and stands still from its first frame. */
  isFullScreen?: boolean
  style?: StyleProp<ViewStyle>
}

function Frame({
  onRequestClose,
  closeLabel,
  overlayColor,
  isFullScreen = false,
  style,
  children,
}: FrameProps) {
  const dialog = useRef<View>(null)
  const content = useId()
  const requestClose = useEffectEvent(() => onRequestClose?.())
  useEffect(() => holdFocus(dialog.current, () => requestClose(), { isModal: true }), [])
  useAndroidBackButtonHandler(() => {
    onRequestClose?.()
    return true
  })

  // The layer is the dialog: the focus cannot go to the card, which is not visible at first.
  return (
    <View
      ref={dialog}
      role="dialog"
      aria-modal
      // What it says is read out when it opens.
      aria-labelledby={content}
      tabIndex={-1}
      style={styles.layer}
    >
      <Animated.View
        entering={FadeIn.duration(160)}
        style={[StyleSheet.absoluteFill, { backgroundColor: overlayColor }]}
      />
      {/* For the finger and the mouse; as a rule a button of the dialog closes it for everybody else. */}
      <Pressable
        role={closeLabel ? 'button' : undefined}
        aria-hidden={!closeLabel}
        aria-label={closeLabel}
        focusable={false}
        tabIndex={-1}
        onPress={() => onRequestClose?.()}
        style={[StyleSheet.absoluteFill, styles.overlay]}
      />
      {isFullScreen ? (
        <View id={content} style={[StyleSheet.absoluteFill, styles.place]}>
          {children}
        </View>
      ) : (
        <Animated.View id={content} style={[styles.place, style, rise]}>
          {children}
        </Animated.View>
      )}
    </View>
  )
}

export interface BaseModalProps extends ModalFrameProps {
  maxWidth?: number
  style?: StyleProp<ViewStyle>
}

/**
 * A card in the middle of the screen: the frame of every dialog. Texts too large for the screen can
 * be scrolled, except on a card from which something sticks out.
 */
export function BaseModal({ maxWidth = 300, style, children, ...rest }: BaseModalProps) {
  const isOpen = StyleSheet.flatten(style)?.overflow === 'visible'
  return (
    <Frame {...rest} style={[styles.card, { maxWidth }, style]}>
      {isOpen ? (
        children
      ) : (
        <CuedScrollView keyboardShouldPersistTaps="handled">{children}</CuedScrollView>
      )}
    </Frame>
  )
}

/** The same without the card, for dialogs that size and place themselves. */
export const BaseModalWithoutWrapper = (
  props: ModalFrameProps & Pick<FrameProps, 'isFullScreen'>,
) => <Frame {...props} />

const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  overlay: { cursor: 'auto' },
  place: { pointerEvents: 'box-none' },
  card: {
    ...cardOutline,
    width: '92%',
    maxHeight: '96%',
    borderRadius: 12,
    backgroundColor: white,
    // Dark on dark: a thin line tells the card from the screen.
    borderWidth: isLightTheme ? 0 : 1,
    borderColor: gray20,
    overflow: 'hidden',
    pointerEvents: 'auto',
  },
})
