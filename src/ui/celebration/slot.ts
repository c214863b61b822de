import { useEffect } from 'react'

/** A global reference to a mounted effect, so that any screen can start it. */
export interface Slot<Effect> {
  current: Effect | null
}

export const createSlot = <Effect>(): Slot<Effect> => ({ current: null })

export function useSlot<Effect extends object>(slot: Slot<Effect> | undefined, effect: Effect) {
  // biome-ignore lint/correctness/useExhaustiveDependencies: the effect lives as long as its owner
  useEffect(() => {
    if (!slot) return
    slot.current = effect
    return () => {
      if (slot.current === effect) slot.current = null
    }
  }, [slot])
}
