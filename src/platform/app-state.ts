/** Calls back when the app enters or leaves the foreground. Returns an unsubscribe function. */
export function onAppForeground(listener: (inFront: boolean) => void): () => void {
  const tell = () => listener(document.visibilityState === 'visible')
  document.addEventListener('visibilitychange', tell)
  return () => document.removeEventListener('visibilitychange', tell)
}
