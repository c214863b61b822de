import type { Ref } from 'react'
import {
  Pressable,
  type PressableProps,
  type StyleProp,
  type View,
  type ViewStyle,
} from 'react-native'

export interface TouchableProps extends Omit<PressableProps, 'style'> {
  /** The opacity while pressed. */
  activeOpacity?: number
  style?: StyleProp<ViewStyle>
  ref?: Ref<View>
}

/** What every pressable of the kit stands on: a button to screen readers, dimmed while pressed. */
export function Touchable({ activeOpacity = 0.7, style, ...rest }: TouchableProps) {
  return (
    <Pressable
      role="button"
      {...rest}
      style={({ pressed }) => [style, pressed && { opacity: activeOpacity }]}
    />
  )
}
