/*
 * Draws the streak flame above a small traffic light and lets it pulse while the streak burns.
 * With no streak, or with reduced motion, the flame stands still at half of its growth, and the
 * choice of picture alone tells a burning streak from a gray one.
 */
import { useAtomValue } from 'jotai'
import { StyleSheet, View } from 'react-native'
import Animated from 'react-native-reanimated'
import { commonImages } from '#/assets/images'
import { Image } from '#/ui/image'
import { reduceMotionEnabledAtom } from '#/ui/reduced-motion'

const SIZE = 120
const GROWTH = 0.7
/** Moves the fire up by half of its growth, so that its bottom edge stays in place. */
const RISE = (SIZE / 2) * GROWTH
const GROW_TIME = 400
const PULSE_TIME = 1_300

const resting = { transform: [{ translateY: 0 }, { scale: 1 }] }
/**
 * The peak comes at 400 / 1300, about 31% of a cycle, so the flame swells faster than it sinks.
 * There it has grown by 84, and the rise of 42 offsets the half that would otherwise reach below
 * its base.
 */
const pulse = {
  animationName: {
    from: resting,
    [GROW_TIME / PULSE_TIME]: { transform: [{ translateY: -RISE }, { scale: 1 + GROWTH }] },
    to: resting,
  },
  animationDuration: PULSE_TIME,
  animationIterationCount: 'infinite',
  animationTimingFunction: 'ease-in-out',
} as const

export function Fire({ isBurning }: { isBurning: boolean }) {
  const isStill = useAtomValue(reduceMotionEnabledAtom) || !isBurning
  return (
    <View aria-hidden style={styles.place}>
      <Animated.View style={isStill ? styles.still : pulse}>
        <Image
          source={isBurning ? commonImages.streakFire : commonImages.streakGrayFire}
          style={styles.fire}
        />
      </Animated.View>
      <Image source={commonImages.streakTrafficLightItem} style={styles.light} />
    </View>
  )
}

/**
 * A transform takes no room in the layout, so the height reserves the peak size: 120 * 1.7 + 12 =
 * 216.
 */
const styles = StyleSheet.create({
  place: {
    height: SIZE * (1 + GROWTH) + 12,
    paddingBottom: 12,
    alignItems: 'center',
    justifyContent: 'flex-end',
  },
  still: { transform: [{ translateY: -RISE / 2 }, { scale: 1 + GROWTH / 2 }] },
  fire: { width: SIZE, height: SIZE },
  light: { position: 'absolute', bottom: 0, width: 68, height: 68 },
})
