import { useAtomValue } from 'jotai'
import type { ReactNode } from 'react'
import type { StyleProp, ViewStyle } from 'react-native'
import Animated from 'react-native-reanimated'
import { reduceMotionEnabledAtom } from '#/ui/reduced-motion'

interface RiseProps {
  /** How far below its place it begins. */
  distance?: number
  /** Milliseconds, as are the fade's two. */
  slide?: number
  fade?: number
  fadeDelay?: number
  style?: StyleProp<ViewStyle>
  children: ReactNode
}

/** Slides up into its place while it fades in; with reduced motion it only fades. */
export function Rise({
  distance = 12,
  slide = 240,
  fade = slide,
  fadeDelay = 0,
  style,
  children,
}: RiseProps) {
  const translateY = useAtomValue(reduceMotionEnabledAtom) ? 0 : distance
  return (
    <Animated.View
      style={[
        style,
        {
          animationName: [
            { from: { transform: [{ translateY }] }, to: { transform: [{ translateY: 0 }] } },
            { from: { opacity: 0 }, to: { opacity: 1 } },
          ],
          animationDuration: [slide, fade],
          animationDelay: [0, fadeDelay],
          animationTimingFunction: 'ease-in-out',
          animationFillMode: 'backwards',
        },
      ]}
    >
      {children}
    </Animated.View>
  )
}
