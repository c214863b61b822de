import { LinearGradient } from 'expo-linear-gradient'
import { useAtomValue } from 'jotai'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import Animated from 'react-native-reanimated'
import { gray10, gray30 } from '#/ui/colors'
import { reduceMotionEnabledAtom } from '#/ui/reduced-motion'

interface SkeletonProps {
  width?: number
  height?: number
  circle?: boolean
  rounded?: boolean
  style?: StyleProp<ViewStyle>
}

/** A placeholder for loading content, with a moving highlight. */
export function Skeleton({
  width = 80,
  height = 20,
  circle = false,
  rounded = true,
  style,
}: SkeletonProps) {
  const isStill = useAtomValue(reduceMotionEnabledAtom)
  return (
    <View aria-hidden aria-busy style={style}>
      <View
        style={{
          width,
          height,
          borderRadius: circle ? width / 2 : rounded ? 3 : 0,
          backgroundColor: gray10,
          overflow: 'hidden',
        }}
      >
        <Animated.View
          style={[
            StyleSheet.absoluteFill,
            {
              animationName: {
                from: { transform: [{ translateX: -width }] },
                to: { transform: [{ translateX: width }] },
              },
              animationDuration: isStill ? 0 : 1_600,
              animationIterationCount: 'infinite',
              animationTimingFunction: 'ease-in-out',
            },
          ]}
        >
          <LinearGradient
            colors={[gray10, gray30, gray10]}
            start={{ x: 0, y: 0 }}
            end={{ x: 1, y: 0 }}
            style={StyleSheet.absoluteFill}
          />
        </Animated.View>
      </View>
    </View>
  )
}
