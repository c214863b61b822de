import { StyleSheet, View } from 'react-native'
import { HomeTableItemStatus } from '#/domain/home-table/home-table-item'
import { tableRowHeight, tableRowWidthBySize } from '#/features/home/table/sizes'
import { t } from '#/localization/translation'
import { NumberCell, RecordCell, Row, TextCell } from '#/ui/cells'
import { highlightColor1, highlightColor5, highlightColor8, white } from '#/ui/colors'

const rows = [
  [1, '🌞', highlightColor1],
  [2, '🧺', white],
  [3, '🥛', white],
  [4, '📕', highlightColor5],
  [5, '🍋', white],
  [6, '🏋️', highlightColor8],
  [7, '📝', white],
] as const

/** A sample home table with every routine done. */
export const IntroScreenStep1 = () => (
  <View style={styles.table}>
    {rows.map(([number, emoji, backgroundColor]) => {
      const isFirstRow = number === 1
      const isLastRow = number === rows.length
      const textCell = { fontSize: 13, numberOfLines: 2, isFirstRow, isLastRow }
      return (
        <Row key={number} style={styles.row}>
          <NumberCell label={String(number)} style={styles.number} />
          <TextCell
            {...textCell}
            text={t(`INTRO_STEP1_CONTENT_OCCASION${number}`)}
            width={88}
            style={{ backgroundColor }}
          />
          <TextCell
            {...textCell}
            text={t(`INTRO_STEP1_CONTENT_TITLE${number}`)}
            isHighlightBorder
            style={[styles.title, { backgroundColor }]}
          />
          <RecordCell
            status={HomeTableItemStatus.success}
            icon={emoji}
            width={tableRowWidthBySize.small.record}
            isFirstInRow={isFirstRow}
            isLastInRow={isLastRow}
            style={[styles.record, { backgroundColor }]}
          />
        </Row>
      )
    })}
  </View>
)

const styles = StyleSheet.create({
  table: { width: '100%', maxWidth: 430, paddingRight: 4, pointerEvents: 'none' },
  row: { minHeight: tableRowHeight.small },
  number: { marginRight: 8 },
  // Adjacent cells share a border.
  title: { width: undefined, flex: 1, marginLeft: -1 },
  record: { marginLeft: -1 },
})
