import { AppState } from 'react-native'

export const isInFront = (): boolean => AppState.currentState === 'active'

export function onAppForeground(listener: (inFront: boolean) => void): () => void {
  const subscription = AppState.addEventListener('change', state => listener(state === 'active'))
  return () => subscription.remove()
}
