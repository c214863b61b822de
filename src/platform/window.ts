/** The size of the app's window in points. Without a window, as under Node, it has none. */
import type { WindowSize } from './window-types'

/** A wide browser window shows the app as a column, wider on a tablet (public/index.html). */
const WIDEST_COLUMN = globalThis.matchMedia?.('(pointer: coarse)').matches ? 600 : 480

export const getWindowSize = (): WindowSize => ({
  width: Math.min(globalThis.innerWidth ?? 0, WIDEST_COLUMN),
  height: globalThis.innerHeight ?? 0,
})

/** What lies beside the column. */
export const getWindowLeft = (): number =>
  ((globalThis.innerWidth ?? 0) - getWindowSize().width) / 2

/** A browser does not tell whether a keyboard lowers the window, only who would have called it. */
export const isTyping = (): boolean =>
  globalThis.document?.activeElement?.matches('input, textarea') ?? false

export function onWindowSize(listener: (size: WindowSize) => void): () => void {
  const report = () => listener(getWindowSize())
  window.addEventListener('resize', report)
  return () => window.removeEventListener('resize', report)
}
