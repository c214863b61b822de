import { setAudioModeAsync } from 'expo-audio'
import * as Speech from 'expo-speech'
import { Linking, Platform } from 'react-native'
import type { SpeechOptions } from './speech-types'

/** Of the engine's normal rate, which on Android is hasty. */
const RATE = Platform.OS === 'android' ? 0.8 : 1

async function offerMissingVoice(): Promise<void> {
  if ((await Speech.getAvailableVoicesAsync()).length === 0)
    await Linking.sendIntent('android.speech.tts.engine.INSTALL_TTS_DATA')
}

let isPrepared = false

/** Once per run. Where it fails the phone stays silent, and nothing else is lost. */
export function prepareSpeech(): void {
  if (isPrepared) return
  isPrepared = true
  const preparing =
    Platform.OS === 'android' ? offerMissingVoice() : setAudioModeAsync({ playsInSilentMode: true })
  preparing.catch(() => {})
}

export const speak = (text: string, { language, onDone }: SpeechOptions): void =>
  Speech.speak(text, { language, rate: RATE, pitch: 1, onDone, onStopped: onDone, onError: onDone })

export const stopSpeaking = (): Promise<void> => Speech.stop()
