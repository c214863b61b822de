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
  /** The column wears one green frame around all its rows. */
  isHighlightBorder?: boolean
}

const plainBorder = (isFirst: boolean) => [styles.plain, !isFirst && styles.openAtTop]

const highlightBorder = (isFirst: boolean, isLast: boolean) => [
  styles.highlight,
  isFirst && styles.highlightTop,
  !isLast && styles.openAtBottom,
]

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
        isHighlightBorder ? highlightBorder(isFirstRow, isLastRow) : plainBorder(isFirstRow),
        blockCorners(isFirstRow, isLastRow),
        style,
      ]}
    >
      <View
        style={[
          styles.content,
          isHighlightBorder && isFirstRow && isLastRow && { paddingBottom: 1 },
        ]}
      >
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
    </Cell>
  )
}

const styles = StyleSheet.create({
  plain: { borderTopColor: gray20 },
  highlight: {
    borderWidth: 3,
    borderColor: routineGreen50,
    borderTopWidth: 1,
    borderTopColor: gray20,
  },
  highlightTop: { borderTopWidth: 3, borderTopColor: routineGreen50 },
  openAtTop: { borderTopWidth: 0 },
  openAtBottom: { borderBottomWidth: 0 },
  content: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingVertical: 2,
    paddingHorizontal: 8,
  },
  icon: { marginRight: 5 },
  text: { flex: 1 },
})
