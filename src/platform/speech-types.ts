export interface SpeechOptions {
  /** Language tag of the text, such as "ko". */
  language: string
  onDone?: () => void
}
