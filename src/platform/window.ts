/** The size of the app's window in points. Under Node it is 0. */
import type { WindowSize } from './window-types'

/** In a wide browser window, the app is a column, wider on a tablet (public/index.html). */
const WIDEST_COLUMN = globalThis.matchMedia?.('(pointer: coarse)').matches ? 600 : 480

export const getWindowSize = (): WindowSize => ({
  width: Math.min(globalThis.innerWidth ?? 0, WIDEST_COLUMN),
  height: globalThis.innerHeight ?? 0,
})

/** The space to the left of the column. */
export const getWindowLeft = (): number =>
  ((globalThis.innerWidth ?? 0) - getWindowSize().width) / 2

/** Browsers do not report whether a keyboard is open, only which field would have opened it. */
export const isTyping = (): boolean =>
  globalThis.document?.activeElement?.matches('input, textarea') ?? false

export function onWindowSize(listener: (size: WindowSize) => void): () => void {
  const report = () => listener(getWindowSize())
  window.addEventListener('resize', report)
  return () => window.removeEventListener('resize', report)
}
