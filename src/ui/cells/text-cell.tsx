import type { ReactNode } from 'react'
import { StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native'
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

const plainBorder = (isFirst: boolean): ViewStyle => ({
  borderWidth: 1,
  borderTopWidth: isFirst ? 1 : 0,
  borderColor: gray20,
  borderTopColor: gray20,
})

const highlightBorder = (isFirst: boolean, isLast: boolean): ViewStyle => ({
  borderWidth: 3,
  borderColor: routineGreen50,
  borderTopWidth: isFirst ? 3 : 1,
  borderTopColor: isFirst ? routineGreen50 : gray20,
  borderBottomWidth: isLast ? 3 : 0,
})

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
            { textDecorationLine: textDecoration, textDecorationColor: color },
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
  content: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingVertical: 2,
    paddingHorizontal: 8,
  },
  icon: { marginRight: 5 },
  text: { flex: 1 },
})
