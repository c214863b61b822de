import { useAtomValue } from 'jotai'
import { useState } from 'react'
import { Platform } from 'react-native'
import { isTyping } from '#/platform/window'
import { windowHeightAtom } from '#/ui/window-size'

/** In a lower window, the header would leave room for only one or two rows. */
const LOW = 600

/** Whether the browser window is so low that the whole screen scrolls instead of just the rows. */
export function useLowWindow(): boolean {
  const isLow = useAtomValue(windowHeightAtom) < LOW
  const [wasLow, setWasLow] = useState(isLow)
  // Ignores the on-screen keyboard, which lowers the window only temporarily.
  if (isLow !== wasLow && !(isLow && isTyping())) setWasLow(isLow)
  return Platform.OS === 'web' && wasLow
}
