import type { SpeechOptions } from './speech-types'

/** Call this some time before the first text. Browsers need no preparation. */
export function prepareSpeech(): void {}

/** Speaks a text after all earlier ones. Without a voice, `onDone` is called immediately. */
export function speak(text: string, { language, onDone }: SpeechOptions): void {
  if (typeof speechSynthesis === 'undefined') {
    onDone?.()
    return
  }
  const utterance = new SpeechSynthesisUtterance(text)
  utterance.lang = language
  utterance.onend = () => onDone?.()
  utterance.onerror = () => onDone?.()
  speechSynthesis.speak(utterance)
}

export async function stopSpeaking(): Promise<void> {
  globalThis.speechSynthesis?.cancel()
}
