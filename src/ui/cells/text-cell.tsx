import type { ReactNode } from 'react'
import { StyleSheet, type TextStyle, View } from 'react-native'
import { gray20, gray90, routineGreen50 } from '#/ui/colors'
import { Paragraph3, type TypographyWeight } from '#/ui/typography'
import { blockCorners, Cell, type CellProps } from './cell'

interface TextCellProps extends CellProps {
  text?: string
  fontSize?: number
  fontWeight?: TypographyWeight
  color?: string
  textDecoration?: TextStyle['textDecorationLine']
  numberOfLines?: number
  icon?: ReactNode
  rightBadge?: ReactNode
  width?: number
  isFirstRow?: boolean
  isLastRow?: boolean
  /** The whole column has one green frame. */
  isHighlightBorder?: boolean
}

/** Inside the cell's borders, so that the lines between neighbouring cells stay unbroken. */
const Frame = ({ isFirstRow, isLastRow }: { isFirstRow: boolean; isLastRow: boolean }) => (
  <View
    style={[
      styles.frame,
      isFirstRow && styles.frameTop,
      isLastRow ? styles.frameBottom : styles.overLine,
    ]}
  />
)

export function TextCell({
  text,
  fontSize,
  fontWeight = 'normal',
  color = gray90,
  textDecoration = 'none',
  numberOfLines,
  icon,
  rightBadge,
  width,
  isFirstRow = false,
  isLastRow = false,
  isHighlightBorder = false,
  style,
  children,
  ...rest
}: TextCellProps) {
  return (
    <Cell
      {...rest}
      style={[
        { width: width ?? '100%' },
        isFirstRow ? styles.closedAtTop : styles.openAtTop,
        blockCorners(isFirstRow, isLastRow),
        style,
      ]}
    >
      <View style={[styles.content, isHighlightBorder && styles.framed]}>
        {icon && <View style={styles.icon}>{icon}</View>}
        <Paragraph3
          color={color}
          fontWeight={fontWeight}
          numberOfLines={numberOfLines}
          style={[
            styles.text,
            textDecoration !== 'none' && {
              textDecorationLine: textDecoration,
              textDecorationColor: color,
            },
            fontSize !== undefined && { fontSize },
          ]}
        >
          {text}
        </Paragraph3>
        {rightBadge}
      </View>
      {children}
      {isHighlightBorder && <Frame isFirstRow={isFirstRow} isLastRow={isLastRow} />}
    </Cell>
  )
}

const styles = StyleSheet.create({
  closedAtTop: { borderTopColor: gray20 },
  openAtTop: { borderTopWidth: 0 },
  frame: {
    ...StyleSheet.absoluteFill,
    borderLeftWidth: 3,
    borderRightWidth: 3,
    borderColor: routineGreen50,
    pointerEvents: 'none',
  },
  frameTop: { borderTopWidth: 3, borderTopLeftRadius: 4, borderTopRightRadius: 4 },
  frameBottom: { borderBottomWidth: 3, borderBottomLeftRadius: 4, borderBottomRightRadius: 4 },
  // Covers the line below the row, which would cut through the frame.
  overLine: { bottom: -1 },
  content: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingVertical: 2,
    paddingHorizontal: 8,
  },
  framed: { paddingHorizontal: 10 },
  icon: { marginRight: 5 },
  text: { flex: 1, minWidth: 0 },
})
