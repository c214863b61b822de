import { addNetworkStateListener } from 'expo-network'

export function onNetworkChange(listener: (connected: boolean | null) => void): () => void {
  const subscription = addNetworkStateListener(state => listener(state.isConnected ?? null))
  return () => subscription.remove()
}
