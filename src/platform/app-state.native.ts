import { AppState } from 'react-native'

export const isInFront = (): boolean => AppState.currentState === 'active'

export function onAppForeground(listener: (inFront: boolean) => void): () => void {
  const subscription = AppState.addEventListener('change', state => listener(state === 'active'))
  return () => subscription.remove()
}

/** On an iPhone, Control Centre and system dialogs take the foreground, but the app stays visible. */
export function onAppReturn(listener: () => void): () => void {
  let isInBackground = AppState.currentState === 'background'
  const subscription = AppState.addEventListener('change', state => {
    if (state === 'inactive') return
    if (state === 'active' && isInBackground) listener()
    isInBackground = state === 'background'
  })
  return () => subscription.remove()
}
