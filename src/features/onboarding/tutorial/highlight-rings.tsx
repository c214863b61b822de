/*
 * Starts several copies of one ring at staggered times, each growing and fading in an endless
 * loop, so that ripples seem to leave the parent.
 */
import { useEffect } from 'react'
import { StyleSheet } from 'react-native'
import Animated, {
  cancelAnimation,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withTiming,
} from 'react-native-reanimated'
import { lightYellow40 } from '#/ui/colors'

const CYCLE = 2_000
/**
 * Each delay is also the ring's key, so the values must differ.
 */
const DELAYS = [0, 1_000, 2_000, 3_000]

function Ring({ delay, largest }: { delay: number; largest: number }) {
  const progress = useSharedValue(0)
  useEffect(() => {
    // The delay is outside the repeat, so it applies once and not before each cycle.
    progress.set(withDelay(delay, withRepeat(withTiming(1, { duration: CYCLE }), -1)))
    // The repeat has no end of its own and must be stopped on unmount.
    return () => cancelAnimation(progress)
  }, [progress, delay])
  // The ring is invisible from progress 0.8 on, which hides its jump back to the start. With
  // `largest` 2, it fades out at scale 1.8.
  const ripple = useAnimatedStyle(() => ({
    opacity: Math.max(0, 0.8 - progress.get()),
    transform: [{ scale: 1 + (largest - 1) * progress.get() }],
  }))
  return <Animated.View style={[styles.ring, ripple]} />
}

/** Yellow rings that expand from the edges of their parent, up to `largest` times its size. */
export const HighlightBorderAnimatedView = ({ largest }: { largest: number }) =>
  DELAYS.map(delay => <Ring key={delay} delay={delay} largest={largest} />)

const styles = StyleSheet.create({
  ring: {
    position: 'absolute',
    inset: -3,
    zIndex: 10,
    borderWidth: 6,
    borderRadius: 5,
    borderColor: lightYellow40,
    pointerEvents: 'none',
  },
})
