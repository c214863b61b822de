import { useAtomValue } from 'jotai'
import type { ReactNode } from 'react'
import type { StyleProp, ViewStyle } from 'react-native'
import Animated from 'react-native-reanimated'
import { reduceMotionEnabledAtom } from '#/ui/reduced-motion'

interface RiseProps {
  /** The distance to slide, in pixels. */
  distance?: number
  /** In milliseconds, like `fade` and `fadeDelay`. */
  slide?: number
  fade?: number
  fadeDelay?: number
  style?: StyleProp<ViewStyle>
  children: ReactNode
}

/** Slides up while fading in. With reduced motion it only fades. */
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
