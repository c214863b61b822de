import { Dimensions, TextInput } from 'react-native'
import type { WindowSize } from './window-types'

export const getWindowSize = (): WindowSize => Dimensions.get('window')

export const getWindowLeft = (): number => 0

export const isTyping = (): boolean => TextInput.State.currentlyFocusedInput() !== null

export function onWindowSize(listener: (size: WindowSize) => void): () => void {
  const subscription = Dimensions.addEventListener('change', ({ window }) => listener(window))
  return () => subscription.remove()
}
