import { useAtomValue } from 'jotai'
import { useRef, useState } from 'react'
import { type NativeScrollEvent, Platform } from 'react-native'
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

/** A finger that rests moves by less. */
const SLOP = 8

export function useScrollDirection() {
  const last = useRef(0)
  const [isGoingDown, setIsGoingDown] = useState(false)
  return {
    /** Until the end is reached. */
    isGoingDown,
    onScroll({ nativeEvent }: { nativeEvent: NativeScrollEvent }) {
      const { contentOffset, contentSize, layoutMeasurement } = nativeEvent
      const { y } = contentOffset
      if (Math.abs(y - last.current) < SLOP) return
      setIsGoingDown(y > last.current && y + layoutMeasurement.height < contentSize.height - SLOP)
      last.current = y
    },
  }
}
