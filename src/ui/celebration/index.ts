import type { ConfettiCannonHandle } from './confetti-cannon'
import { createSlot } from './slot'

export { ConfettiCannon, type ConfettiCannonHandle } from './confetti-cannon'
export { createSlot } from './slot'

/** The app-wide cannon. The root renders it above everything else. */
export const confettiRef = createSlot<ConfettiCannonHandle>()
