import type { ReactNode, Ref } from 'react'
import {
  Pressable,
  type PressableProps,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native'
import { gray20, white } from '#/ui/colors'
import { pressedState } from '#/ui/touchable'

export interface CellProps extends Omit<PressableProps, 'style' | 'children'> {
  /** The cell is a choice that is on or off. */
  'aria-pressed'?: boolean
  /** Lets the caller measure the cell's place on the screen. */
  cellRef?: Ref<View>
  /** Shows behind the content while pressed. */
  underlayColor?: string
  style?: StyleProp<ViewStyle>
  children?: ReactNode
}

/** Cells stand edge to edge: each leaves its upper line to the one above. */
export const Cell = ({
  cellRef,
  underlayColor = 'transparent',
  style,
  children,
  ...rest
}: CellProps) => (
  <Pressable
    role={rest.onPress ? 'button' : undefined}
    tabIndex={rest.onPress ? undefined : -1}
    {...rest}
    {...pressedState(rest)}
    ref={cellRef}
    style={({ pressed }) => [
      styles.cell,
      style,
      pressed && underlayColor !== 'transparent' && { backgroundColor: underlayColor },
    ]}
  >
    {children}
  </Pressable>
)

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
})

/** The outer corners of a run of rows drawn together. */
export const blockCorners = (isFirst: boolean, isLast: boolean): ViewStyle => ({
  borderTopLeftRadius: isFirst ? 5 : 0,
  borderTopRightRadius: isFirst ? 5 : 0,
  borderBottomLeftRadius: isLast ? 5 : 0,
  borderBottomRightRadius: isLast ? 5 : 0,
})
