import { ImpactFeedbackStyle, impactAsync } from 'expo-haptics'
import { Vibration } from 'react-native'

export const impactLight = (): void => {
  // Phones without fine haptics vibrate briefly instead.
  impactAsync(ImpactFeedbackStyle.Light).catch(() => Vibration.vibrate(10))
}

export const vibrate = (): void => Vibration.vibrate()
