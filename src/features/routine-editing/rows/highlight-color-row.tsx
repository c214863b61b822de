import { StyleSheet, View } from 'react-native'
import { getStringAssets } from '#/assets/strings'
import { HomeTableItemStatus } from '#/domain/home-table-item'
import { DEFAULT_ICON } from '#/domain/routine-record-template'
import { tableRowHeight, tableRowWidthBySize } from '#/features/home/table/sizes'
import { formatHighlightColor } from '#/features/routine-editing/labels'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { RecordCell, Row, TextCell } from '#/ui/cells'
import { Switch } from '#/ui/inputs'
import { FormRow, RowLabel } from './form-components'
import { DEFAULT_HIGHLIGHT_COLOR, HighlightPalette } from './highlight-palette'

/** What the highlighted row will show. */
interface HighlightedItem {
  occasion: string
  title: string
  icon: string
}

const Preview = ({ occasion, title, icon, color }: HighlightedItem & { color: string }) => {
  const cell = { minHeight: tableRowHeight.small, backgroundColor: color }
  return (
    <Row>
      <View style={styles.occasion}>
        <TextCell
          disabled
          isFirstRow
          numberOfLines={2}
          fontSize={13}
          text={occasion}
          style={cell}
        />
      </View>
      <View style={styles.title}>
        <TextCell disabled isFirstRow numberOfLines={2} text={title} style={cell} />
      </View>
      <RecordCell
        disabled
        isFirstInRow
        status={HomeTableItemStatus.success}
        icon={icon || DEFAULT_ICON}
        width={tableRowWidthBySize.small.record}
        style={cell}
      />
    </Row>
  )
}

interface HighlightColorRowProps {
  /** Without one the row is not highlighted. */
  highlightColor: string | null
  setHighlightColor(color: string | null): void
  item: HighlightedItem
}

export function HighlightColorRow({
  highlightColor,
  setHighlightColor,
  item,
}: HighlightColorRowProps) {
  const label = getStringAssets().ROUTINE_FORM.LABEL.CHALLENGE
  const choose = (color: string) => {
    setHighlightColor(color)
    trackEvent({
      eventName: EventNames.press_highlight_color,
      data: { highlightColor: formatHighlightColor(color) },
    })
  }
  return (
    <>
      <FormRow>
        <RowLabel>{label}</RowLabel>
        <Switch
          aria-label={label}
          checked={highlightColor !== null}
          onChange={() => setHighlightColor(highlightColor ? null : DEFAULT_HIGHLIGHT_COLOR)}
        />
      </FormRow>
      {highlightColor !== null && (
        <View style={styles.selector}>
          <Preview {...item} color={highlightColor} />
          <HighlightPalette label={label} chosen={highlightColor} onChoose={choose} />
        </View>
      )}
    </>
  )
}

const styles = StyleSheet.create({
  occasion: { flex: 45 },
  title: { flex: 100 },
  selector: { gap: 8, paddingHorizontal: 16, paddingBottom: 16 },
})
