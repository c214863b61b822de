import { setAudioModeAsync } from 'expo-audio'
import * as Speech from 'expo-speech'
import { Linking, Platform } from 'react-native'
import type { SpeechOptions } from './speech-types'

/** Relative to the engine's normal rate, which is too fast on Android. */
const RATE = Platform.OS === 'android' ? 0.8 : 1

async function offerMissingVoice(): Promise<void> {
  if ((await Speech.getAvailableVoicesAsync()).length === 0)
    await Linking.sendIntent('android.speech.tts.engine.INSTALL_TTS_DATA')
}

let isPrepared = false

/** Runs once. If it fails, the phone stays silent, but everything else works. */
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
