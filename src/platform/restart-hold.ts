import { isTyping } from './window'

let holds = 0

const askBeforeLeaving = (event: Event): void => event.preventDefault()

/**
 * For state that exists only in memory, such as a running timer or a form. Until the returned
 * function is called, the app does not restart itself, and a browser asks before it leaves or
 * reloads the page. A postponed restart happens when the app next comes to the foreground.
 */
export function holdRestarts(): () => void {
  holds += 1
  globalThis.addEventListener?.('beforeunload', askBeforeLeaving)
  return () => {
    holds -= 1
    if (holds === 0) globalThis.removeEventListener?.('beforeunload', askBeforeLeaving)
  }
}

/** For restarts that can wait. */
export const mayRestart = (): boolean => holds === 0 && !isTyping()
