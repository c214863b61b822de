import { useState } from 'react'
import type { FlatList } from 'react-native'
import { Gesture } from 'react-native-gesture-handler'
import {
  cancelAnimation,
  scrollTo,
  useAnimatedReaction,
  useAnimatedRef,
  useAnimatedScrollHandler,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
  withDecay,
} from 'react-native-reanimated'

/** Points a second. */
const FLING = 200
const DRAG = 5

/** One of the two lists: its handle, and how far it is scrolled. */
function useList(onTouch: () => void) {
  const ref = useAnimatedRef<FlatList<string>>()
  const offset = useSharedValue(0)
  const onScroll = useAnimatedScrollHandler(({ contentOffset }) => offset.set(contentOffset.y))
  return { offset, props: { ref, onScroll, onTouchStart: onTouch } }
}

export type CollapsibleListProps = ReturnType<typeof useList>['props']

/**
 * A header that lies over two lists and leaves with the one that is scrolled. The other keeps pace
 * for as long as the header shows, so that a change of tab moves nothing.
 */
export function useCollapsibleTabView(selectedIndex: number) {
  const [headerHeight, setHeaderHeight] = useState(0)
  /** Where a drag or a fling on the header wants the selected list. */
  const dragged = useSharedValue(0)
  const dragStart = useSharedValue(0)
  const stopFling = () => cancelAnimation(dragged)
  const lists = [useList(stopFling), useList(stopFling)]
  const {
    offset,
    props: { ref: list },
  } = lists[selectedIndex]
  const {
    offset: otherOffset,
    props: { ref: otherList },
  } = lists[1 - selectedIndex]

  /** How much of the header has left. */
  const collapse = useDerivedValue(
    () => Math.max(0, Math.min(offset.get(), headerHeight)),
    [offset, headerHeight],
  )

  useAnimatedReaction(
    () => collapse.get(),
    y => {
      if (y < headerHeight || otherOffset.get() < headerHeight) scrollTo(otherList, 0, y, false)
    },
    [offset, headerHeight],
  )
  useAnimatedReaction(
    () => dragged.get(),
    (y, before) => {
      if (before !== null && y !== before) scrollTo(list, 0, y, false)
    },
    [list],
  )

  const drag = Gesture.Pan()
    .activeOffsetY([-DRAG, DRAG])
    .failOffsetX([-2 * DRAG, 2 * DRAG])
    .onBegin(() => cancelAnimation(dragged))
    .onStart(() => dragStart.set(offset.get()))
    .onUpdate(({ translationY }) => dragged.set(Math.max(0, dragStart.get() - translationY)))
    .onEnd(({ velocityY }) => {
      if (Math.abs(velocityY) >= FLING && dragged.get() <= headerHeight)
        dragged.set(withDecay({ velocity: -velocityY, clamp: [0, headerHeight] }))
    })

  return {
    headerHeight,
    setHeaderHeight,
    listProps: lists.map(({ props }) => props),
    drag,
    /** A browser scrolls only what lies around the pointer, and the lists lie under the header. */
    onWheel({ deltaY }: { deltaY: number }) {
      stopFling()
      list.current?.scrollToOffset({ offset: offset.get() + deltaY, animated: false })
    },
    /** The keyboard has reached a part of the header that may have left. */
    showHeader: () => list.current?.scrollToOffset({ offset: 0, animated: false }),
    collapse,
    headerStyle: useAnimatedStyle(() => ({ transform: [{ translateY: -collapse.get() }] })),
  }
}
