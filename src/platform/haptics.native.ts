import { ImpactFeedbackStyle, impactAsync } from 'expo-haptics'
import { Vibration } from 'react-native'

export const impactLight = (): void => {
  // Phones without the fine motor fall back to a short vibration.
  impactAsync(ImpactFeedbackStyle.Light).catch(() => Vibration.vibrate(10))
}

export const vibrate = (): void => Vibration.vibrate()
