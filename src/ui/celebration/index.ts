import type { ConfettiCannonHandle } from './confetti-cannon'
import { createSlot } from './slot'

export { ConfettiCannon, type ConfettiCannonHandle } from './confetti-cannon'
export {
  LottieConfetti,
  lottieConfettiRef,
  StreakLottieConfetti,
  streakLottieConfettiRef,
} from './lottie-confetti'
export { createSlot, type Slot } from './slot'

/** The app-wide cannon, which the root shows above everything. */
export const confettiRef = createSlot<ConfettiCannonHandle>()
