/*
 * Shows a header with a button, and the children below it while the caller wants them open. The
 * component keeps no open state of its own: a press only calls `onChange`, and the caller has to
 * pass back a new `expanded`. That value shows or removes the children at once and starts the
 * arrow's turn.
 */
import { type ReactNode, useEffect } from 'react'
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native'
import Animated, {
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import { gray50, gray80 } from '#/ui/colors'
import { ArrowRightIcon } from '#/ui/icons'
import { Touchable } from '#/ui/touchable'
import { Paragraph2 } from '#/ui/typography'

export enum ArrowType {
  up = 'up',
  right = 'right',
}

/** Rotation of the arrow when closed and when open: from down to up, or from right to down. */
const turns = { [ArrowType.up]: [90, 270], [ArrowType.right]: [0, 90] }

interface AccordionProps {
  label: string
  labelColor?: string
  labelStyle?: StyleProp<TextStyle>
  leftButtonIconLabel?: ReactNode
  buttonLabel?: ReactNode
  expanded: boolean
  onChange(): void
  disabled?: boolean
  style?: StyleProp<ViewStyle>
  arrowType?: ArrowType
  /**
   * Mounted only while `expanded` is true, so local state inside them is lost on closing.
   */
  children?: ReactNode
}

export function Accordion({
  label,
  labelColor = gray80,
  labelStyle,
  leftButtonIconLabel,
  buttonLabel,
  expanded,
  onChange,
  disabled,
  style,
  arrowType = ArrowType.up,
  children,
}: AccordionProps) {
  // Runs from 0 (closed) to 1 (open). It starts at the current state, so an accordion that is
  // mounted open doesn't turn its arrow first.
  const open = useSharedValue(expanded ? 1 : 0)
  useEffect(() => {
    open.set(withTiming(expanded ? 1 : 0, { duration: 200 }))
  }, [open, expanded])
  const [closedTurn = 0, openTurn = 0] = turns[arrowType]
  // The arrow stands still up to 0.5 and makes its whole turn after that: with `ArrowType.up`, a
  // value of 0.75 gives 180 degrees, midway between 90 and 270. On closing, the turn comes first.
  const turn = useAnimatedStyle(() => ({
    transform: [
      { rotate: `${interpolate(open.get(), [0, 0.5, 1], [closedTurn, closedTurn, openTurn])}deg` },
    ],
  }))

  return (
    <View style={style}>
      <View style={styles.header}>
        {leftButtonIconLabel}
        <Paragraph2 color={labelColor} style={[styles.label, labelStyle]}>
          {label}
        </Paragraph2>
        <Touchable
          aria-label={label}
          aria-expanded={expanded}
          activeOpacity={0.8}
          disabled={disabled}
          onPress={onChange}
          hitSlop={8}
          style={styles.button}
        >
          {buttonLabel}
          <Animated.View style={[turn, expanded && styles.openArrow]}>
            <ArrowRightIcon width={24} height={24} fillColor={gray50} />
          </Animated.View>
        </Touchable>
      </View>
      {expanded && children}
    </View>
  )
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center' },
  label: { flexShrink: 1 },
  button: { flexDirection: 'row', alignItems: 'center', marginLeft: 'auto' },
  openArrow: { marginBottom: 5 },
})
