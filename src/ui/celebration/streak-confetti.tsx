import type { Ref } from 'react'
import { StyleSheet, View } from 'react-native'
import confetti from '#/assets/resources/animations/streak-confetti.json'
import type { AnimationPlayer } from '#/ui/animation'
import { OneShotAnimation } from '#/ui/animation/one-shot-animation'

/** Confetti along the top of its parent. Import this large animation only from lazy screens. */
export const StreakLottieConfetti = ({ ref }: { ref: Ref<AnimationPlayer> }) => (
  <View style={styles.band}>
    <OneShotAnimation ref={ref} source={confetti} fit="cover" style={styles.animation} />
  </View>
)

const styles = StyleSheet.create({
  band: {
    position: 'absolute',
    top: 0,
    width: '100%',
    height: 300,
    zIndex: 1000,
    pointerEvents: 'none',
  },
  animation: { position: 'absolute', top: -40, width: '100%', height: 420 },
})
