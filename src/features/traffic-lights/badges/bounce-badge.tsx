/*
 * Draws a badge as large text that pops in: within half a second it grows from 15% to 125% and
 * settles at its normal size. With reduced motion it appears at once, without the animation.
 */
import { useAtomValue } from 'jotai'
import Animated from 'react-native-reanimated'
import { reduceMotionEnabledAtom } from '#/ui/reduced-motion'
import { CustomText } from '#/ui/text-presets'
import { normalize } from '#/ui/typography'

/** Pairs of animation progress and scale. */
const scales = [
  [0, 0.15],
  [0.25, 0.35],
  [0.35, 0.55],
  [0.45, 0.75],
  [0.55, 0.95],
  [0.65, 1.1],
  [0.75, 1.25],
  [1, 1],
] as const

/**
 * Becomes CSS-style keyframes, with the progress as key: the pair [0.65, 1.1] turns into `0.65: {
 * transform: [{ scale: 1.1 }] }`.
 */
const bounce = {
  animationName: Object.fromEntries(scales.map(([at, scale]) => [at, { transform: [{ scale }] }])),
  animationDuration: 500,
  animationTimingFunction: 'linear',
} as const

export function BounceBadge({ badge, size }: { badge: string; size: number }) {
  const isMotionReduced = useAtomValue(reduceMotionEnabledAtom)
  // The key remounts the view when the badge changes, so that the animation plays again.
  return (
    <Animated.View key={badge} style={!isMotionReduced && bounce}>
      <CustomText allowFontScaling={false} fontSize={normalize(size)} lineHeight={1.25}>
        {badge}
      </CustomText>
    </Animated.View>
  )
}
