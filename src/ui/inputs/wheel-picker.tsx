import { useAtomValue } from 'jotai'
import { useEffect, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Gesture, GestureDetector } from 'react-native-gesture-handler'
import Animated, {
  Easing,
  useAnimatedReaction,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'
import { gray5, routineGreen60 } from '#/ui/colors'
import { Text, type TypographyWeight } from '#/ui/typography'
import { windowHeightAtom } from '#/ui/window-size'
import { useWheelControls } from './wheel-controls'

const ROW = 40
/** Extra rows beyond the visible ones, so that a quick turn shows no gap. */
const SPARE_ROWS = 8
/** Window height needed for each side row. In a low window the wheel has fewer of them. */
const LEAST_HEIGHT_PER_SIDE_ROW = 240
/** A released wheel runs on as far as its speed would take it in this many seconds. */
const MOMENTUM = 0.2

interface WheelPickerProps {
  'aria-label': string
  options: readonly string[]
  /** Index of the selected option. */
  selected: number
  /** Gets the new index as soon as the wheel is released. */
  onSelect(place: number): void
  /** Number of options shown above and below the selected one. */
  sideRows?: number
  fontSize?: number
  fontWeight?: TypographyWeight
  color?: string
}

/** Selects one of many options on a wheel, by finger, mouse or keyboard. */
export function WheelPicker({
  options,
  selected,
  onSelect,
  sideRows: wantedSideRows = 3,
  fontSize = 24,
  fontWeight = 'bold',
  color = routineGreen60,
  ...rest
}: WheelPickerProps) {
  const mostSideRows = Math.floor(useAtomValue(windowHeightAtom) / LEAST_HEIGHT_PER_SIDE_ROW)
  const sideRows = Math.max(1, Math.min(wantedSideRows, mostSideRows))
  const last = options.length - 1
  const turned = useSharedValue(selected)
  const grabbed = useSharedValue(selected)
  /** Where the wheel will stop. */
  const target = useSharedValue(selected)
  const [middle, setMiddle] = useState(selected)
  const wheel = useRef<View>(null)

  const goTo = (place: number) => {
    const next = Math.max(0, Math.min(last, place))
    const duration = Math.min(800, 200 + 20 * Math.abs(next - turned.get()))
    target.set(next)
    turned.set(withTiming(next, { duration, easing: Easing.out(Easing.cubic) }))
    if (next !== selected) onSelect(next)
  }

  useEffect(() => {
    if (target.get() === selected) return
    target.set(selected)
    turned.set(selected)
  }, [target, turned, selected])

  useAnimatedReaction(
    () => Math.round(turned.get()),
    (place, previous) => {
      if (place !== previous) scheduleOnRN(setMiddle, place)
    },
  )

  useWheelControls(wheel, {
    count: options.length,
    turn: steps => goTo(target.get() + steps),
    find(typed) {
      const begins = (option: string) => option.toLowerCase().startsWith(typed.toLowerCase())
      // Typing "5" finds 05, or 50 if there is no 05.
      const place = options.findIndex(
        option => Number.parseInt(option, 10) === Number.parseInt(typed, 10),
      )
      const found = place >= 0 ? place : options.findIndex(begins)
      if (found >= 0) goTo(found)
    },
  })

  const drag = Gesture.Pan()
    // A tap may drift. From 8 on, Android would scroll the page around the wheel.
    .activeOffsetY([-7, 7])
    .onStart(() => {
      grabbed.set(turned.get())
    })
    .onUpdate(({ translationY }) => {
      turned.set(Math.max(-0.4, Math.min(last + 0.4, grabbed.get() - translationY / ROW)))
    })
    .onEnd(({ velocityY }) => {
      scheduleOnRN(goTo, Math.round(turned.get() - (velocityY * MOMENTUM) / ROW))
    })
  const press = Gesture.Tap().onEnd(({ y }) => {
    scheduleOnRN(goTo, Math.round(turned.get()) + Math.floor(y / ROW) - sideRows)
  })

  const turn = useAnimatedStyle(() => ({ transform: [{ translateY: -turned.get() * ROW }] }))

  const first = Math.max(0, middle - sideRows - SPARE_ROWS)
  const drawn = options.slice(first, middle + sideRows + SPARE_ROWS + 1)
  return (
    <GestureDetector gesture={Gesture.Race(drag, press)}>
      <View
        ref={wheel}
        role="slider"
        aria-label={rest['aria-label']}
        aria-valuemin={0}
        aria-valuemax={last}
        aria-valuenow={selected}
        aria-valuetext={options[selected]}
        accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
        onAccessibilityAction={({ nativeEvent }) =>
          goTo(selected + (nativeEvent.actionName === 'increment' ? 1 : -1))
        }
        tabIndex={0}
        style={[styles.window, { height: (2 * sideRows + 1) * ROW }]}
      >
        <View style={[styles.mark, { top: sideRows * ROW }]} />
        <Animated.View style={turn}>
          {drawn.map((option, index) => {
            const place = first + index
            const distance = Math.abs(place - middle)
            return (
              <Text
                key={option}
                numberOfLines={1}
                fontWeight={fontWeight}
                style={[
                  styles.option,
                  { top: (place + sideRows) * ROW, fontSize, color },
                  { opacity: distance === 0 ? 1 : 0.5 / distance },
                ]}
              >
                {option}
              </Text>
            )
          })}
        </Animated.View>
      </View>
    </GestureDetector>
  )
}

const styles = StyleSheet.create({
  window: {
    minWidth: 72,
    borderRadius: 12,
    overflow: 'hidden',
    userSelect: 'none',
    cursor: 'pointer',
  },
  mark: {
    position: 'absolute',
    left: 0,
    right: 0,
    height: ROW,
    borderRadius: 8,
    backgroundColor: gray5,
  },
  option: {
    position: 'absolute',
    left: 0,
    right: 0,
    height: ROW,
    lineHeight: ROW,
    textAlign: 'center',
  },
})
