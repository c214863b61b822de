import type { ConfettiCannonHandle } from './confetti-cannon'
import { createSlot } from './slot'

export { ConfettiCannon, type ConfettiCannonHandle } from './confetti-cannon'
export { createSlot } from './slot'

/** The app-wide cannon, which the root shows above everything. */
export const confettiRef = createSlot<ConfettiCannonHandle>()
