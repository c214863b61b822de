export const isInFront = (): boolean => document.visibilityState === 'visible'

/** Calls back when the app enters or leaves the foreground. Returns an unsubscribe function. */
export function onAppForeground(listener: (inFront: boolean) => void): () => void {
  const notify = () => listener(isInFront())
  document.addEventListener('visibilitychange', notify)
  return () => document.removeEventListener('visibilitychange', notify)
}

/** Calls back when the app returns from the background. */
export const onAppReturn = (listener: () => void): (() => void) =>
  onAppForeground(inFront => inFront && listener())
