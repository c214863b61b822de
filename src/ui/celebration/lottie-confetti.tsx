import { useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { ConfettiLottie, StreakConfettiLottie } from '#/assets/animations'
import type { AnimationPlayer } from '#/ui/animation'
import { OneShotAnimation } from '#/ui/animation/one-shot-animation'
import { createSlot, type Slot, useSlot } from './slot'

export const lottieConfettiRef = createSlot<AnimationPlayer>()
export const streakLottieConfettiRef = createSlot<AnimationPlayer>()

function usePlayerSlot(slot: Slot<AnimationPlayer>) {
  const player = useRef<AnimationPlayer>(null)
  const [layer] = useState<AnimationPlayer>(() => ({
    play: fromFrame => player.current?.play(fromFrame),
  }))
  useSlot(slot, layer)
  return player
}

/** Over the whole window; the root shows it for the app's whole life. */
export const LottieConfetti = () => (
  <View style={[StyleSheet.absoluteFill, styles.layer]}>
    <OneShotAnimation
      ref={usePlayerSlot(lottieConfettiRef)}
      source={ConfettiLottie}
      fit="cover"
      style={StyleSheet.absoluteFill}
    />
  </View>
)

/** A band along the top of its parent. */
export const StreakLottieConfetti = () => (
  <View style={[styles.band, styles.layer]}>
    <OneShotAnimation
      ref={usePlayerSlot(streakLottieConfettiRef)}
      source={StreakConfettiLottie}
      fit="cover"
      style={styles.bandAnimation}
    />
  </View>
)

const styles = StyleSheet.create({
  layer: { zIndex: 1000, pointerEvents: 'none' },
  band: { position: 'absolute', top: 0, width: '100%', height: 300 },
  bandAnimation: { position: 'absolute', top: -40, width: '100%', height: 420 },
})
