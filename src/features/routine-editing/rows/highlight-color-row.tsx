import { StyleSheet, View } from 'react-native'
import type { ColorName } from '#/assets/palettes'
import { getStringAssets } from '#/assets/strings'
import { HomeTableItemStatus } from '#/domain/home-table-item'
import { DEFAULT_ICON } from '#/domain/routine-record-template'
import { tableRowHeight, tableRowWidthBySize } from '#/features/home/table/sizes'
import { formatHighlightColor } from '#/features/routine-editing/labels'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { RecordCell, Row, TextCell } from '#/ui/cells'
import { colors, gray20, gray60, gray80, highlightColor16 } from '#/ui/colors'
import { CheckIcon } from '#/ui/icons'
import { Switch } from '#/ui/inputs'
import { Touchable } from '#/ui/touchable'
import { FormRow, RowLabel } from './form-components'

export const DEFAULT_HIGHLIGHT_COLOR = highlightColor16

const swatches = [
  [16, 15, 17, 18, 19, 20, 21],
  [1, 2, 3, 4, 5, 6, 7],
  [8, 9, 10, 11, 12, 13, 14],
].map(row => row.map(number => colors[`highlightColor${number}` as ColorName]))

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
          <View role="radiogroup" aria-label={label}>
            {swatches.map(row => (
              <View key={row[0]} style={styles.swatches}>
                {row.map(color => {
                  const isChosen = color.toUpperCase() === highlightColor.toUpperCase()
                  return (
                    <Touchable
                      key={color}
                      role="radio"
                      aria-label={formatHighlightColor(color)}
                      aria-checked={isChosen}
                      hitSlop={5}
                      onPress={() => choose(color)}
                      style={[
                        styles.swatch,
                        { backgroundColor: color, borderColor: isChosen ? gray60 : gray20 },
                      ]}
                    >
                      {isChosen && <CheckIcon width={18} height={18} fillColor={gray80} />}
                    </Touchable>
                  )
                })}
              </View>
            ))}
          </View>
        </View>
      )}
    </>
  )
}

const styles = StyleSheet.create({
  occasion: { flex: 45 },
  title: { flex: 100 },
  selector: { gap: 8, paddingHorizontal: 16, paddingBottom: 16 },
  swatches: { flexDirection: 'row', justifyContent: 'space-between', marginTop: 10 },
  swatch: {
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 16,
  },
})
