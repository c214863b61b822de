/*
 * Renders labelled values as a row of equal columns. The label comes first in the tree, and
 * isLabelBelow swaps the two only visually, by reversing the column.
 */
import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { gray10, gray70 } from '#/ui/colors'
import { Paragraph3 } from '#/ui/typography'

interface CountsRowProps {
  /**
   * Labels also serve as React keys, so they must differ within a row.
   */
  counts: { label: string; value: ReactNode }[]
  isLabelBelow?: boolean
  style?: StyleProp<ViewStyle>
}

/** Equal columns with a line between them. Screen readers read each label before its number. */
export const CountsRow = ({ counts, isLabelBelow, style }: CountsRowProps) => (
  <View role="list" style={[styles.row, style]}>
    {counts.map(({ label, value }, index) => (
      <View
        key={label}
        role="listitem"
        accessible
        style={[styles.count, index > 0 && styles.divided, isLabelBelow && styles.reversed]}
      >
        <Paragraph3 color={gray70} textAlign="center">
          {label}
        </Paragraph3>
        {value}
      </View>
    ))}
  </View>
)

/**
 * An equal flex keeps the columns the same width whatever they contain. The line is a left border
 * on all but the first, so three counts have two lines.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  count: { flex: 1, alignItems: 'center', justifyContent: 'space-between', paddingHorizontal: 4 },
  divided: { borderLeftWidth: 1, borderColor: gray10 },
  reversed: { flexDirection: 'column-reverse' },
})
