/*
 * Draws a bar that is filled up to the share `nowStep / totalStep`. When that share changes, a
 * shared value moves towards it, and the width of the filled part follows as a percentage.
 */
import { useEffect } from 'react'
import { type DimensionValue, View } from 'react-native'
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import { gray10, ownColors, routineGreen60 } from '#/ui/colors'

interface ProgressBarProps {
  totalStep: number
  nowStep: number
  barWidth?: DimensionValue
  barHeight?: number
  /** Milliseconds that the bar takes to reach a new step. With 0, it jumps. */
  duration?: number
  'aria-label'?: string
}

export function ProgressBar({
  totalStep,
  nowStep,
  barWidth = '100%',
  barHeight = 4,
  duration = 0,
  'aria-label': label,
}: ProgressBarProps) {
  // Kept between 0 and 1: step 7 of 5 gives a full bar, a negative step an empty one. A total of 0
  // also gives an empty bar, which avoids dividing by zero.
  const share = totalStep > 0 ? Math.min(1, Math.max(0, nowStep / totalStep)) : 0
  // Starts empty, so with a `duration` the bar also fills up from 0 when it first appears.
  const fill = useSharedValue(0)
  useEffect(() => {
    fill.set(withTiming(share, { duration, easing: Easing.linear }))
  }, [fill, share, duration])
  const fillStyle = useAnimatedStyle(() => ({ width: `${fill.get() * 100}%` }))

  return (
    <View
      role="progressbar"
      aria-label={label}
      aria-valuemin={0}
      aria-valuemax={totalStep}
      aria-valuenow={nowStep}
      style={{
        ...ownColors,
        width: barWidth,
        height: barHeight,
        borderRadius: 5,
        backgroundColor: gray10,
        overflow: 'hidden',
      }}
    >
      <Animated.View
        style={[{ height: '100%', borderRadius: 5, backgroundColor: routineGreen60 }, fillStyle]}
      />
    </View>
  )
}
