import type { KeyboardEvent } from 'react'
import {
  type GestureResponderEvent,
  Platform,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native'
import { hasContrastTheme } from '#/platform/system-theme'
import { white } from '#/ui/colors'
import { Pressable, type PressProps } from '#/ui/pressable'

export interface TouchableProps extends Omit<PressProps, 'style'> {
  activeOpacity?: number
  style?: StyleProp<ViewStyle>
}

/** In browsers, keys only press real buttons. This adds Space for choices and Enter for links. */
const missingKey = ({ role = 'button', disabled, onPress }: TouchableProps) =>
  Platform.OS === 'web' && role !== 'button' && !disabled
    ? {
        onKeyDown(event: KeyboardEvent) {
          if (event.key !== (role === 'link' ? 'Enter' : ' ')) return
          event.preventDefault()
          onPress?.(event as unknown as GestureResponderEvent)
        },
      }
    : undefined

/** Native screen readers have a state for selected buttons, but none for pressed ones. */
export const pressedState = ({
  'aria-pressed': isPressed,
}: Pick<TouchableProps, 'aria-pressed'>) =>
  Platform.OS !== 'web' && isPressed !== undefined ? { 'aria-selected': isPressed } : undefined

/** Without `contain`, a slop beyond the screen's edge would make the screen scroll sideways. */
const slopFrame = { position: 'absolute', inset: 0, contain: 'layout' } as ViewStyle

/** Browsers ignore `hitSlop`, so there an invisible view extends the button. */
function withSlop({ hitSlop, children }: TouchableProps): TouchableProps['children'] {
  if (Platform.OS !== 'web' || typeof hitSlop !== 'number' || typeof children === 'function')
    return children
  return (
    <>
      <View style={slopFrame}>
        <View style={{ position: 'absolute', inset: -hitSlop }} />
      </View>
      {children}
    </>
  )
}

const hasNoGrounds = hasContrastTheme()

/** Whether a browser's contrast theme removes the background of this style. */
export function losesGround(style: StyleProp<ViewStyle>): boolean {
  if (!hasNoGrounds) return false
  const { backgroundColor = white, ...rest } = StyleSheet.flatten(style) ?? {}
  const hasGround = ![white, 'transparent'].includes(String(backgroundColor))
  return hasGround && !('forcedColorAdjust' in rest)
}

/** The base of all buttons in the kit: a button for screen readers, dimmed while pressed. */
export const Touchable = ({ activeOpacity = 0.7, style, ...rest }: TouchableProps) => (
  <Pressable
    role="button"
    {...rest}
    {...missingKey(rest)}
    {...pressedState(rest)}
    style={({ pressed }) => [
      styles.button,
      // Without its background, a button needs a border to differ from text.
      losesGround(style) && { borderWidth: 1 },
      style,
      pressed && { opacity: activeOpacity },
    ]}
  >
    {withSlop(rest)}
  </Pressable>
)

const styles = StyleSheet.create({
  // If a mouse that moves during a click selects a letter, the press does not count.
  button: { userSelect: 'none' } as ViewStyle,
})
