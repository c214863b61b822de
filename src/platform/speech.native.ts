import * as Speech from 'expo-speech'
import type { SpeechOptions } from './speech-types'

export const speak = (text: string, { language, onDone }: SpeechOptions): void =>
  Speech.speak(text, { language, onDone, onStopped: onDone, onError: onDone })

export const stopSpeaking = (): Promise<void> => Speech.stop()
