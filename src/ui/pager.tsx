import { useAtomValue } from 'jotai'
import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react'
import { Platform, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { TabView } from 'react-native-tab-view'
import { setInert } from '#/platform/inert'
import { watchMouseDrags } from '#/platform/mouse-drag'
import { windowWidthAtom } from './window-size'

/** A browser scrolls to what gets the focus, and would move the pages apart to centre it. */
const neverScrolled = Platform.OS === 'web' && ({ overflow: 'clip' } as unknown as ViewStyle)
/** The share of the width after which a drag changes the page. */
const FAR_ENOUGH = 0.25

interface PagerProps {
  index: number
  /** Also reports the page that it was told to show. */
  onIndexChange(index: number): void
  tabBar?: ReactNode
  /** A page is mounted when it is first shown. */
  lazy?: boolean
  style?: StyleProp<ViewStyle>
  children: ReactNode[]
}

/** Pages side by side, swiped by finger or mouse. Those out of view take no focus. */
export function Pager({ index, onIndexChange, tabBar, lazy, style, children }: PagerProps) {
  const windowWidth = useAtomValue(windowWidthAtom)
  const frame = useRef<View>(null)
  // From the first move until the pages rest again, which is long after they seem to.
  const [isSwiped, setIsSwiped] = useState(false)

  // The pager looks at the speed at which it is let go, and a mouse mostly stands still by then.
  const indexAtPress = useRef(index)
  const followDrag = useEffectEvent((distance: number) => {
    const next = indexAtPress.current - Math.sign(distance)
    if (Math.abs(distance) >= windowWidth * FAR_ENOUGH && next in children) onIndexChange(next)
  })
  useEffect(() => watchMouseDrags(frame.current, distance => followDrag(distance)), [])

  return (
    <View
      ref={frame}
      onPointerDown={() => {
        indexAtPress.current = index
      }}
      style={styles.frame}
    >
      <TabView
        navigationState={{ index, routes: children.map((_, page) => ({ key: `${page}`, page })) }}
        onIndexChange={onIndexChange}
        lazy={lazy}
        onSwipeStart={() => setIsSwiped(true)}
        onTabSelect={() => setIsSwiped(false)}
        // A browser slides as slowly as it draws the new page, and a press misses what moves.
        animationEnabled={isSwiped || Platform.OS !== 'web'}
        initialLayout={{ width: windowWidth }}
        keyboardDismissMode="on-drag"
        renderTabBar={() => tabBar}
        renderScene={({ route: { page } }) => (
          <View ref={view => setInert(view, page !== index && !isSwiped)} style={styles.page}>
            {children[page]}
          </View>
        )}
        style={[style, neverScrolled]}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  // Selected text would end the drag.
  frame: { flex: 1, userSelect: 'none' },
  page: { flex: 1 },
})
