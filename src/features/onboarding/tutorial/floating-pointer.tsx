/*
 * Draws an animated hand above the element that it is placed in and passes presses on it to the
 * handlers it receives. The motion is picked by `type` and combined with shared settings that
 * repeat it without end. The hand is hidden from screen readers and keyboard focus, so the element
 * underneath has to offer the same action itself.
 */
import { useAtomValue } from 'jotai'
import { type PressableProps, StyleSheet } from 'react-native'
import Animated from 'react-native-reanimated'
import { Pressable } from '#/ui/pressable'
import { reduceMotionEnabledAtom } from '#/ui/reduced-motion'
import { CustomText } from '#/ui/text-presets'

const FONT_SIZE = 70

const motions = {
  /** Moves up and down, which means "tap here". */
  liner: {
    animationName: {
      from: { transform: [{ translateY: 12 }] },
      to: { transform: [{ translateY: -12 }] },
    },
    animationDuration: 900,
  },
  /** Pulses, which means "hold here". */
  spring: {
    animationName: { from: { transform: [{ scale: 0.9 }] }, to: { transform: [{ scale: 1.2 }] } },
    animationDuration: 1_000,
  },
}
/**
 * Every second pass runs backwards, so the hand never jumps: `liner` rises for 900 ms and sinks
 * for 900 ms.
 */
const toAndFro = {
  animationIterationCount: 'infinite',
  animationDirection: 'alternate',
  animationTimingFunction: 'ease-in-out',
} as const

export type PointerMotion = keyof typeof motions

interface PointerProps extends Pick<PressableProps, 'onPress' | 'onLongPress'> {
  type: PointerMotion
}

/** A hand that points down at its parent. Touching the hand counts as touching the parent. */
export function FloatingPointerAnimatedView({ type, ...handlers }: PointerProps) {
  // With reduced motion the hand stands still, but it can still be pressed.
  const isMotionReduced = useAtomValue(reduceMotionEnabledAtom)
  return (
    <Pressable {...handlers} aria-hidden focusable={false} tabIndex={-1} style={styles.pointer}>
      <Animated.View style={!isMotionReduced && { ...motions[type], ...toAndFro }}>
        <CustomText allowFontScaling={false} fontSize={FONT_SIZE} lineHeight={1.5}>
          👇
        </CustomText>
      </Animated.View>
    </Pressable>
  )
}

/**
 * The box is 100 wide and starts 56 left of the parent's middle, so its centre is 6 left of it.
 */
const styles = StyleSheet.create({
  pointer: {
    position: 'absolute',
    top: -97,
    left: '50%',
    width: 100,
    marginLeft: -56,
    alignItems: 'center',
    zIndex: 11,
    userSelect: 'none',
  },
})
