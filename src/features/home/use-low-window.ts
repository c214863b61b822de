import { useAtomValue } from 'jotai'
import { useState } from 'react'
import { Platform } from 'react-native'
import { isTyping } from '#/platform/window'
import { windowHeightAtom } from '#/ui/window-size'

/** Below it the week, the tabs and the filters would leave room for a row or two. */
const LOW = 600

/** Whether the browser's window is so low that the whole Home scrolls, not its rows alone. */
export function useLowWindow(): boolean {
  const isLow = useAtomValue(windowHeightAtom) < LOW
  const [wasLow, setWasLow] = useState(isLow)
  // A phone's keyboard also lowers the window, for a while.
  if (isLow !== wasLow && !(isLow && isTyping())) setWasLow(isLow)
  return Platform.OS === 'web' && wasLow
}
