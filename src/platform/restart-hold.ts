let holds = 0

/**
 * For work that lives only in memory, such as a running timer: until the returned function is called
 * the app does not restart by itself. It catches up when it next comes to the front.
 */
export function holdRestarts(): () => void {
  holds += 1
  return () => {
    holds -= 1
  }
}

export const areRestartsHeld = (): boolean => holds > 0
