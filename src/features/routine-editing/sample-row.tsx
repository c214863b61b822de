/*
 * Builds one table row from the home table's own cells and small sizes, so that a form can preview
 * its values. Nothing in it reacts to a press, because all three cells are disabled. The colour
 * fills every cell.
 */
import { StyleSheet } from 'react-native'
import { HomeTableItemStatus } from '#/domain/home-table/home-table-item'
import { tableRowHeight, tableRowWidthBySize } from '#/features/home/table/sizes'
import { RecordCell, Row, TextCell } from '#/ui/cells'

interface SampleRowProps {
  occasion: string
  title: string
  icon: string
  /** Shown below the icon. */
  memo?: string
  /** Shown only as a dot. */
  longMemo?: string
  color: string
  isHighlightBorder?: boolean
  /**
   * The first and last flags go to all three cells alike. A row that stands alone sets both.
   */
  isFirstRow?: boolean
  isLastRow?: boolean
}

/** A sample of a completed row in the home table. */
export function SampleRow({
  occasion,
  title,
  icon,
  memo,
  longMemo,
  color,
  isHighlightBorder,
  isFirstRow = false,
  isLastRow = false,
}: SampleRowProps) {
  const text = { disabled: true, numberOfLines: 2, fontSize: 13, isFirstRow, isLastRow }
  // A minimum, not a fixed height, so a cell can grow when its text needs two lines.
  const cell = { minHeight: tableRowHeight.small, backgroundColor: color }
  return (
    <Row>
      <TextCell {...text} text={occasion} style={[cell, styles.occasion]} />
      <TextCell
        {...text}
        text={title}
        isHighlightBorder={isHighlightBorder}
        style={[cell, styles.title]}
      />
      <RecordCell
        disabled
        isFirstInRow={isFirstRow}
        isLastInRow={isLastRow}
        status={HomeTableItemStatus.success}
        icon={icon}
        shortMemo={memo}
        longMemo={longMemo}
        width={tableRowWidthBySize.small.record}
        style={[cell, styles.record]}
      />
    </Row>
  )
}

/**
 * The record cell has a set width and the texts share the rest 45 to 100: of 290 points, about 90
 * go to the occasion and 200 to the title.
 */
const styles = StyleSheet.create({
  occasion: { width: undefined, flex: 45 },
  // Adjacent cells share a border.
  title: { width: undefined, flex: 100, marginLeft: -1 },
  record: { marginLeft: -1 },
})
