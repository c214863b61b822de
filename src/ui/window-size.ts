import { atom, useSetAtom } from 'jotai'
import { useEffect } from 'react'
import { device } from '#/platform/device'
import { getWindowSize, isTyping, onWindowSize } from '#/platform/window'
import type { WindowSize } from '#/platform/window-types'

const atStart = getWindowSize()
export const windowWidthAtom = atom(atStart.width)
export const windowHeightAtom = atom(atStart.height)
/** Ignores the on-screen keyboard, which lowers a browser's window only temporarily. */
export const fullHeightAtom = atom(atStart.height)

/** An Android phone keeps its portrait layout when it is rotated. A tablet does not. */
export function settleWindowSize(
  size: WindowSize,
  { system, isTablet }: Pick<typeof device, 'system' | 'isTablet'>,
) {
  if (system !== 'android') return size
  const [short = 0, long = 0] = [size.width, size.height].sort((a, b) => a - b)
  return isTablet && size.width > size.height
    ? { width: long, height: short }
    : { width: short, height: long }
}

/** For the root. Keeps the window size up to date. */
export function useWindowSizeUpdates(): void {
  const setWidth = useSetAtom(windowWidthAtom)
  const setHeight = useSetAtom(windowHeightAtom)
  const setFullHeight = useSetAtom(fullHeightAtom)
  useEffect(
    () =>
      onWindowSize(size => {
        const { width, height } = settleWindowSize(size, device)
        setWidth(width)
        setHeight(height)
        setFullHeight(full => (height < full && isTyping() ? full : height))
      }),
    [setWidth, setHeight, setFullHeight],
  )
}
