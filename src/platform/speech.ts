import type { SpeechOptions } from './speech-types'

/** Call it some time before the first text. A browser has nothing to set up. */
export function prepareSpeech(): void {}

/** Speaks a text aloud, after those still to be spoken. Without a voice it is done at once. */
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
