/*
 * Draws a row of tabs with a highlight that slides behind the selected one. The selected
 * `SegmentButton` measures its own place and reports it through two setters; the caller keeps the
 * values and hands them to the container as `width` and `selectedButtonOffset`. A report is made
 * when a segment becomes selected or its place changes, and also directly on a press. Until the
 * first report the width is 0 and the highlight cannot be seen.
 */
import { type ReactNode, useEffect, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated'
import { routineGreen60 } from '#/ui/colors'
import { Touchable, type TouchableProps } from '#/ui/touchable'

interface SegmentsContainerProps {
  /** Place of the highlight behind the selected segment, as reported by `SegmentButton`. */
  width?: number
  selectedButtonOffset?: number
  backgroudColor?: string
  borderColor?: string
  borderRadius?: number
  activeBackgroundColor?: string
  activeBorderColor?: string
  children?: ReactNode
}

function SegmentsContainer({
  width = 0,
  selectedButtonOffset = 0,
  backgroudColor,
  borderColor,
  borderRadius,
  activeBackgroundColor,
  activeBorderColor = routineGreen60,
  children,
}: SegmentsContainerProps) {
  // The highlight is positioned absolutely and does not stretch with the row, so it gets the
  // measured height. That height includes the container's border, which the highlight covers
  // because it starts at -1.
  const [height, setHeight] = useState(0)
  const offset = useSharedValue(selectedButtonOffset)
  // Tells whether the highlight already had a width when the effect last ran. It is a ref because
  // changing it needs no new render.
  const isPlaced = useRef(false)
  useEffect(() => {
    // The highlight slides between segments, but does not slide in when it first appears.
    offset.set(
      isPlaced.current ? withTiming(selectedButtonOffset, { duration: 100 }) : selectedButtonOffset,
    )
    // This must come after the offset is set. If width 82 and offset 99 arrive together as the
    // first place, the highlight jumps to 99; a later offset of 181 is then animated.
    isPlaced.current = width > 0
  }, [offset, selectedButtonOffset, width])
  const slide = useAnimatedStyle(() => ({ transform: [{ translateX: offset.get() }] }))

  return (
    <View
      role="tablist"
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
      style={[styles.container, { backgroundColor: backgroudColor, borderColor, borderRadius }]}
    >
      <Animated.View
        style={[
          styles.highlight,
          {
            width,
            height,
            borderRadius,
            borderWidth: width > 0 ? 1 : 0,
            borderColor: activeBorderColor,
            backgroundColor: activeBackgroundColor,
          },
          slide,
        ]}
      />
      {children}
    </View>
  )
}

/**
 * The border takes the background's colour. It blends in, but still takes up the one point that
 * the highlight's position counts on.
 */
export const RoundSegmentButtonsContainer = ({
  borderRadius = 100,
  ...rest
}: Omit<SegmentsContainerProps, 'borderColor'>) => (
  <SegmentsContainer {...rest} borderRadius={borderRadius} borderColor={rest.backgroudColor} />
)

export const SquareSegmentButtonsContainer = ({
  borderRadius = 5,
  ...rest
}: SegmentsContainerProps) => <SegmentsContainer {...rest} borderRadius={borderRadius} />

interface SegmentButtonProps extends Omit<TouchableProps, 'onPress'> {
  /** True for the selected segment. */
  disabled?: boolean
  setSelectedButtonWidth(width: number): void
  setSelectedButtonOffset(offset: number): void
  onPressSegmentButton?(): void
  /** A press does not move the highlight. */
  switchDisabled?: boolean
}

export function SegmentButton({
  disabled = false,
  setSelectedButtonWidth,
  setSelectedButtonOffset,
  onPressSegmentButton,
  switchDisabled = false,
  style,
  ...rest
}: SegmentButtonProps) {
  // Holds the highlight's place, not the segment's: a segment 80 wide at x 100 is stored as width
  // 82 and offset 99. Width 0 means that it has not been measured yet.
  const [place, setPlace] = useState({ width: 0, offset: 0 })

  const moveHighlightHere = () => {
    // Before the first layout there is nothing to report. The effect makes up for it, since it
    // runs again when `place` is set.
    if (place.width === 0) return
    setSelectedButtonWidth(place.width)
    setSelectedButtonOffset(place.offset)
  }
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs only for a new place or selection
  useEffect(() => {
    if (disabled) moveHighlightHere()
  }, [disabled, place])

  // `onLayout` and `onPress` come after the spread, so props from the caller cannot replace the
  // measuring. The role and `aria-selected` come before it and can be overridden.
  return (
    <Touchable
      role="tab"
      aria-selected={disabled}
      {...rest}
      onLayout={({ nativeEvent: { layout } }) => {
        // The highlight's border lies outside the segment.
        if (layout.width > 0) setPlace({ width: layout.width + 2, offset: layout.x - 1 })
      }}
      onPress={() => {
        // The tab itself stays enabled, or screen readers would not offer it as a choice.
        if (disabled) return
        // The highlight starts to move before the caller has changed the selection. When
        // `disabled` then turns true, the effect reports the same place again. With
        // `switchDisabled` the highlight waits for that effect.
        if (!switchDisabled) moveHighlightHere()
        onPressSegmentButton?.()
      }}
      style={[styles.segment, style]}
    />
  )
}

const styles = StyleSheet.create({
  container: { flexDirection: 'row', borderWidth: 1 },
  highlight: { position: 'absolute', top: -1, left: -1 },
  segment: {
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: 7,
    paddingHorizontal: 11,
    zIndex: 1,
  },
})
