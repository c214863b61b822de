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
  /** The opacity while pressed. */
  activeOpacity?: number
  style?: StyleProp<ViewStyle>
}

/**
 * A browser's keys press buttons by themselves, but not what is only drawn as something else: a
 * choice lacks its space bar, a link its Enter.
 */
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

/** Phones know no pressed buttons, but selected ones. */
export const pressedState = ({
  'aria-pressed': isPressed,
}: Pick<TouchableProps, 'aria-pressed'>) =>
  Platform.OS !== 'web' && isPressed !== undefined ? { 'aria-selected': isPressed } : undefined

/** Contained, or what reaches over the screen's edge would let it scroll sideways. */
const slopFrame = { position: 'absolute', inset: 0, contain: 'layout' } as ViewStyle

/** A browser knows no `hitSlop`: there an invisible view reaches out of the button instead. */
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

/** Whether a browser's contrast theme takes away the ground of this style. */
export function losesGround(style: StyleProp<ViewStyle>): boolean {
  if (!hasNoGrounds) return false
  const { backgroundColor = white, ...rest } = StyleSheet.flatten(style) ?? {}
  const hasGround = ![white, 'transparent'].includes(String(backgroundColor))
  return hasGround && !('forcedColorAdjust' in rest)
}

/** What every pressable of the kit stands on: a button to screen readers, dimmed while pressed. */
export const Touchable = ({ activeOpacity = 0.7, style, ...rest }: TouchableProps) => (
  <Pressable
    role="button"
    {...rest}
    {...missingKey(rest)}
    {...pressedState(rest)}
    style={({ pressed }) => [
      // A line tells a button from a text then.
      losesGround(style) && { borderWidth: 1 },
      style,
      pressed && { opacity: activeOpacity },
    ]}
  >
    {withSlop(rest)}
  </Pressable>
)
