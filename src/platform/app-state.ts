/** Tells whenever the app comes to the front or leaves it; returns what stops the listening. */
export function onAppForeground(listener: (inFront: boolean) => void): () => void {
  const tell = () => listener(document.visibilityState === 'visible')
  document.addEventListener('visibilitychange', tell)
  return () => document.removeEventListener('visibilitychange', tell)
}
