/*
 * Draws a checkbox that can be pressed anywhere on its row, label included, and that shows the
 * caller's `value` without keeping a state of its own.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated from 'react-native-reanimated'
import { gray30, LIGHT_COLORS, ownColors, routineGreen60 } from '#/ui/colors'
import { CheckIcon } from '#/ui/icons/later'
import { Touchable } from '#/ui/touchable'

interface SquareCheckBoxProps {
  value: boolean
  onValueChange(): void
  disabled?: boolean
  /** The label, which is part of the button. */
  children: ReactNode
}

/**
 * The tick stays mounted at opacity 0 or 1, because a transition needs an old and a new value on
 * the same view. Mounted on demand, it would appear without the fade.
 */
const fade = { transitionProperty: 'opacity', transitionDuration: 120 } as const

export const SquareCheckBox = ({
  value,
  onValueChange,
  disabled,
  children,
}: SquareCheckBoxProps) => (
  <Touchable
    role="checkbox"
    aria-checked={value}
    disabled={disabled}
    onPress={onValueChange}
    style={styles.row}
  >
    <View style={[styles.box, disabled && styles.disabled]}>
      <Animated.View style={[styles.fill, fade, { opacity: value ? 1 : 0 }]}>
        <CheckIcon width={14} height={14} fillColor={LIGHT_COLORS.white} />
      </Animated.View>
    </View>
    <View style={styles.text}>{children}</View>
  </Touchable>
)

/**
 * The box is 18 wide with a border of 1.5 on both sides, which leaves 15 inside. The `inset` of
 * -1.5 brings `fill` back to 18, so it hides the grey border.
 */
const styles = StyleSheet.create({
  row: { flex: 1, minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 12 },
  box: { width: 18, height: 18, borderWidth: 1.5, borderRadius: 4, borderColor: gray30 },
  disabled: { opacity: 0.5 },
  fill: {
    ...ownColors,
    position: 'absolute',
    inset: -1.5,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 4,
    backgroundColor: routineGreen60,
  },
  text: { flex: 1 },
})
