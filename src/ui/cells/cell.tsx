import type { ReactNode, Ref } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { gray20, ownColors, white } from '#/ui/colors'
import { Pressable, type PressProps } from '#/ui/pressable'
import { losesGround, pressedState } from '#/ui/touchable'

export interface CellProps extends Omit<PressProps, 'style' | 'children' | 'ref'> {
  /** Lets the caller measure the cell's place on the screen. */
  cellRef?: Ref<View>
  /** Shows behind the content while pressed. */
  underlayColor?: string
  style?: StyleProp<ViewStyle>
  children?: ReactNode
}

/** Cells stand edge to edge: each leaves its upper line to the one above. */
export function Cell({ cellRef, underlayColor = 'transparent', ...rest }: CellProps) {
  // The ground says what is marked, and what has the day off.
  const style = [styles.cell, rest.style, losesGround(rest.style) && ownColors]
  // A pressable costs several views, also one that does nothing.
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

/** The outer corners of a run of rows drawn together. */
export const blockCorners = (isFirst: boolean, isLast: boolean): StyleProp<ViewStyle> => [
  isFirst && styles.topCorners,
  isLast && styles.bottomCorners,
]
