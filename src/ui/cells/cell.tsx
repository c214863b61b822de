import type { ReactNode, Ref } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { gray20, ownColors, white } from '#/ui/colors'
import { Pressable, type PressProps } from '#/ui/pressable'
import { losesGround, pressedState } from '#/ui/touchable'

export interface CellProps extends Omit<PressProps, 'style' | 'children' | 'ref'> {
  cellRef?: Ref<View>
  /** Background colour while pressed. */
  underlayColor?: string
  style?: StyleProp<ViewStyle>
  children?: ReactNode
}

/** Neighbouring cells share a border: the line above a cell belongs to the cell above it. */
export function Cell({ cellRef, underlayColor = 'transparent', ...rest }: CellProps) {
  // The background colour marks highlighted cells and days off, so contrast themes must keep it.
  const style = [styles.cell, rest.style, losesGround(rest.style) && ownColors]
  // A `Pressable` costs several views, even if it does nothing.
  if (!rest.onPress && !rest.onLongPress) return <View {...rest} ref={cellRef} style={style} />
  return (
    <Pressable
      role="button"
      {...rest}
      {...pressedState(rest)}
      ref={cellRef}
      style={({ pressed }) => [
        style,
        pressed && underlayColor !== 'transparent' && { backgroundColor: underlayColor },
      ]}
    />
  )
}

interface RowProps {
  children: ReactNode
  style?: StyleProp<ViewStyle>
}

export const Row = ({ children, style }: RowProps) => (
  <View style={[styles.row, style]}>{children}</View>
)

const styles = StyleSheet.create({
  cell: {
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: gray20,
    borderTopColor: 'transparent',
    backgroundColor: white,
  },
  row: { flexDirection: 'row' },
  topCorners: { borderTopLeftRadius: 5, borderTopRightRadius: 5 },
  bottomCorners: { borderBottomLeftRadius: 5, borderBottomRightRadius: 5 },
})

/** Rounds the outer corners of a group of rows. */
export const blockCorners = (isFirst: boolean, isLast: boolean): StyleProp<ViewStyle> => [
  isFirst && styles.topCorners,
  isLast && styles.bottomCorners,
]
