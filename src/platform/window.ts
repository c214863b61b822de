/** The size of the app's window in points. Without a window, as under Node, it has none. */
export interface WindowSize {
  width: number
  height: number
}

export const getWindowSize = (): WindowSize => ({
  width: globalThis.innerWidth ?? 0,
  height: globalThis.innerHeight ?? 0,
})

export function onWindowSize(listener: (size: WindowSize) => void): () => void {
  const report = () => listener(getWindowSize())
  window.addEventListener('resize', report)
  return () => window.removeEventListener('resize', report)
}
