let holds = 0

const askBeforeLeaving = (event: Event): void => event.preventDefault()

/**
 * For work that lives only in memory, such as a running timer or a form: until the returned function
 * is called the app does not restart by itself. It catches up when it next comes to the front. A
 * browser asks before it leaves the page or loads it anew.
 */
export function holdRestarts(): () => void {
  holds += 1
  globalThis.addEventListener?.('beforeunload', askBeforeLeaving)
  return () => {
    holds -= 1
    if (holds === 0) globalThis.removeEventListener?.('beforeunload', askBeforeLeaving)
  }
}

export const areRestartsHeld = (): boolean => holds > 0
