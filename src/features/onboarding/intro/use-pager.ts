import { useEffect, useEffectEvent, useRef, useState } from 'react'
import type { ScrollView, ScrollViewProps } from 'react-native'
import { watchMouseDrags } from '#/platform/mouse-drag'
import { isMotionReduced } from '#/ui/reduced-motion'

/** The distance that a mouse drag needs to turn the page. */
const FAR_ENOUGH = 40

/** Tracks and turns the pages of a horizontal scroll view. */
export function usePager(count: number, width: number, isShown: boolean) {
  const pager = useRef<ScrollView>(null)
  const [scrolledTo, setScrolledTo] = useState(0)
  const index = Math.min(scrolledTo, count - 1)
  /** The target of a running page turn, so that a quick second press turns another page. */
  const heading = useRef<number>(null)

  /** Returns false if there is no further page. */
  function turn(by: 1 | -1): boolean {
    const next = (heading.current ?? index) + by
    if (next < 0 || next >= count) return false
    heading.current = next
    pager.current?.scrollTo({ x: next * width, animated: !isMotionReduced() })
    return true
  }

  const followDrag = useEffectEvent((distance: number) => {
    if (Math.abs(distance) >= FAR_ENOUGH) turn(distance < 0 ? 1 : -1)
  })
  useEffect(() => watchMouseDrags(pager.current, distance => followDrag(distance)), [])

  const keepPage = useEffectEvent((pageWidth: number) => {
    pager.current?.scrollTo({ x: (heading.current ?? index) * pageWidth, animated: false })
  })
  useEffect(() => {
    if (isShown) keepPage(width)
  }, [isShown, width])

  const handlers: ScrollViewProps = {
    scrollEventThrottle: 16,
    onScroll({ nativeEvent }) {
      if (!isShown) return
      const nearest = Math.max(0, Math.round(nativeEvent.contentOffset.x / width))
      if (nearest === heading.current) heading.current = null
      setScrolledTo(nearest)
    },
    onTouchStart() {
      heading.current = null
    },
  }
  return { pager, handlers, index, turn }
}
