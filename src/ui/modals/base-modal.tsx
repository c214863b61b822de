import { type ReactNode, useEffect, useEffectEvent, useId, useRef } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import Animated, { FadeIn } from 'react-native-reanimated'
import { holdFocus } from '#/platform/dialog-focus'
import { cardOutline, gray20, isLightTheme, white } from '#/ui/colors'
import { CuedScrollView } from '#/ui/layout/cued-scroll-view'
import { Pressable } from '#/ui/pressable'
import { useAndroidBackButtonHandler } from './android-back-button'

/** A style animation, since an `entering` animation would fix the card's size when it ends. */
const rise = {
  animationName: {
    from: { opacity: 0, transform: [{ scale: 0.95 }] },
    to: { opacity: 1, transform: [{ scale: 1 }] },
  },
  animationDuration: 160,
}

interface ModalFrameProps {
  /** Runs on a press beside the dialog, the back button or Escape. Without it, they do nothing. */
  onRequestClose?(): void
  /** The backdrop's name for screen readers. For dialogs without a close button. */
  closeLabel?: string
  overlayColor?: string
  children: ReactNode
}

interface FrameProps extends ModalFrameProps {
  /** The dialog fills the whole screen and appears without an animation. */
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

  // The layer is the dialog, not the card: the card is invisible at first and cannot get the focus.
  return (
    <View
      ref={dialog}
      role="dialog"
      aria-modal
      // Makes screen readers read out the content when the dialog opens.
      aria-labelledby={content}
      tabIndex={-1}
      style={styles.layer}
    >
      <Animated.View
        entering={FadeIn.duration(160)}
        style={[StyleSheet.absoluteFill, { backgroundColor: overlayColor }]}
      />
      {/* Only for touch and mouse. With a `closeLabel`, screen readers can press it as well. */}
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
 * A card in the middle of the screen: the frame of every dialog. Content that is too tall scrolls,
 * except on cards with elements that stick out.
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

/** Like `BaseModal`, but without the card, for dialogs with their own size and position. */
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
    // In the dark theme, a thin line sets the card apart from the screen.
    borderWidth: isLightTheme ? 0 : 1,
    borderColor: gray20,
    overflow: 'hidden',
    pointerEvents: 'auto',
  },
})
