import { useState } from 'react'
import type { TextInputChangeEvent } from 'react-native'

/** The app can refuse a Korean syllable at once, since it never gets shorter. */
const ENDS_IN_KOREAN = /[ㄱ-ㆎ가-힣]$/

/**
 * Lets the app change what people type, for example shorten it. Input methods write an unfinished
 * text into a field and replace it later: "zhong wen" becomes 中文. If the field changed before, the
 * browser would keep the unfinished text. So the field shows the app's `value` only afterwards.
 */
export function useComposition(value?: string) {
  const [unfinished, setUnfinished] = useState<string>()
  // The app has accepted the text. A later change has other reasons, such as an edit elsewhere.
  if (unfinished !== undefined && unfinished === value) setUnfinished(undefined)

  function noteComposition({ nativeEvent }: TextInputChangeEvent): void {
    const { text } = nativeEvent
    const isComposing = 'isComposing' in nativeEvent && nativeEvent.isComposing
    const canShrink = isComposing && !ENDS_IN_KOREAN.test(text)
    setUnfinished(canShrink ? text : undefined)
    if (canShrink)
      document.addEventListener('compositionend', () => setUnfinished(undefined), { once: true })
  }

  return { value: unfinished ?? value, onChange: noteComposition }
}
