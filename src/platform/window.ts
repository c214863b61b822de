/** The size of the app's window in points. Without a window, as under Node, it has none. */
import type { WindowSize } from './window-types'

/** A wide browser window shows the app as a column of this width (public/index.html). */
const WIDEST_COLUMN = 480

export const getWindowSize = (): WindowSize => ({
  width: Math.min(globalThis.innerWidth ?? 0, WIDEST_COLUMN),
  height: globalThis.innerHeight ?? 0,
})

/** What lies beside the column. */
export const getWindowLeft = (): number =>
  ((globalThis.innerWidth ?? 0) - getWindowSize().width) / 2

export function onWindowSize(listener: (size: WindowSize) => void): () => void {
  const report = () => listener(getWindowSize())
  window.addEventListener('resize', report)
  return () => window.removeEventListener('resize', report)
}
