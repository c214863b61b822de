import { useEffect } from 'react'
import { type GestureResponderEvent, StyleSheet } from 'react-native'
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated'
import { gray20, LIGHT_COLORS, ownColors, routineGreen60 } from '#/ui/colors'
import { Touchable } from '#/ui/touchable'

interface SwitchProps {
  checked: boolean
  /** The caller has to change `checked`. The switch does not change itself. */
  onChange(event: GestureResponderEvent): void
  disabled?: boolean
  'aria-label'?: string
}

/** The knob of a new switch slides in from here. */
const OUTSIDE = -40

export function Switch({ checked, onChange, disabled = false, ...rest }: SwitchProps) {
  const position = useSharedValue(OUTSIDE)
  useEffect(() => {
    position.set(withDelay(100, withTiming(checked ? 22 : 2, { duration: 200 })))
  }, [position, checked])
  const slide = useAnimatedStyle(() => ({ transform: [{ translateX: position.get() }] }))

  return (
    <Touchable
      role="switch"
      aria-checked={checked}
      aria-label={rest['aria-label']}
      activeOpacity={1}
      disabled={disabled}
      onPress={onChange}
      style={[
        styles.track,
        { backgroundColor: checked ? routineGreen60 : gray20, opacity: disabled ? 0.4 : 1 },
      ]}
    >
      <Animated.View style={[styles.knob, slide]} />
    </Touchable>
  )
}

const styles = StyleSheet.create({
  track: { ...ownColors, width: 52, height: 32, borderRadius: 16, overflow: 'hidden' },
  knob: {
    position: 'absolute',
    top: 2,
    width: 28,
    height: 28,
    borderRadius: 14,
    backgroundColor: LIGHT_COLORS.white,
    boxShadow: '0 1px 3px rgba(0, 0, 0, 0.2)',
  },
})
