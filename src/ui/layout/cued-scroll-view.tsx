/*
 * Wraps a scroll view and lays a fading arrow over its top or bottom edge while content is hidden
 * there. The scroll view's events feed three numbers, the visible height, the content's height and
 * the scroll position, and rendering compares them to choose the arrows.
 */
import { LinearGradient } from 'expo-linear-gradient'
import { type ReactNode, useRef, useState } from 'react'
import { ScrollView, type ScrollViewProps, StyleSheet, View } from 'react-native'
import { gray60, white } from '#/ui/colors'
import { ArrowThickIcon } from '#/ui/icons'

/**
 * The suffix `00` adds a zero alpha, so `white` has to be a six-digit hex colour. For the upper
 * edge the whole cue is turned over, fade and arrow together.
 */
const Cue = ({ isAbove = false }: { isAbove?: boolean }) => (
  <LinearGradient
    aria-hidden
    colors={[`${white}00`, white]}
    locations={[0, 0.7]}
    style={[styles.cue, isAbove && styles.above]}
  >
    <View style={styles.arrow}>
      <ArrowThickIcon width={12} height={12} fillColor={gray60} />
    </View>
  </LinearGradient>
)

interface CuedScrollViewProps extends Pick<ScrollViewProps, 'keyboardShouldPersistTaps'> {
  children: ReactNode
  /** Starts scrolled to the end. */
  startsAtEnd?: boolean
}

/** Shrinks to the available height. Arrows show where there is more to scroll. */
export function CuedScrollView({ startsAtEnd = false, ...rest }: CuedScrollViewProps) {
  const list = useRef<ScrollView>(null)
  // Zero until the first layout, which keeps the lower cue hidden until then. With a room of 300
  // and a length of 500, that cue shows while the offset is below 199; the spare 1 absorbs
  // fractions of a pixel.
  const [room, setRoom] = useState(0)
  const [length, setLength] = useState(0)
  const [offset, setOffset] = useState(0)
  return (
    <View style={styles.frame}>
      <ScrollView
        ref={list}
        bounces={false}
        scrollEventThrottle={32}
        onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout.height)}
        onContentSizeChange={(_, height) => {
          setLength(height)
          // Runs at later size changes too, so content that grows brings the view to its end
          // again.
          if (startsAtEnd) list.current?.scrollToEnd({ animated: false })
        }}
        onScroll={({ nativeEvent }) => setOffset(nativeEvent.contentOffset.y)}
        {...rest}
        style={styles.list}
      />
      {offset > 1 && <Cue isAbove />}
      {room > 0 && offset < length - room - 1 && <Cue />}
    </View>
  )
}

/**
 * The cues lie over the content and let touches through to it.
 */
const styles = StyleSheet.create({
  frame: { flexShrink: 1 },
  list: { flexGrow: 0 },
  cue: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    left: 0,
    height: 32,
    alignItems: 'center',
    justifyContent: 'flex-end',
    paddingBottom: 4,
    pointerEvents: 'none',
  },
  above: { top: 0, bottom: undefined, transform: [{ rotate: '180deg' }] },
  arrow: { transform: [{ rotate: '90deg' }] },
})
