/*
 * Lets the form turn a routine's highlight on or off and pick its colour. The parent owns the
 * colour, and null alone stands for "off", so the switch needs no state of its own. While a colour
 * is set, a sample row shows it on the item's own texts, above the palette that replaces it.
 */
import { StyleSheet, View } from 'react-native'
import { getStringAssets } from '#/assets/strings'
import { DEFAULT_ICON } from '#/domain/routines/routine-record-template'
import { formatHighlightColor } from '#/features/routine-editing/labels'
import { SampleRow } from '#/features/routine-editing/sample-row'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { FormRow, RowLabel } from '#/ui/form/form-components'
import { Switch } from '#/ui/inputs'
import { DEFAULT_HIGHLIGHT_COLOR, HighlightPalette } from './highlight-palette'

interface HighlightedItem {
  occasion: string
  title: string
  icon: string
}

interface HighlightColorRowProps {
  /** Null for no highlight. */
  highlightColor: string | null
  setHighlightColor(color: string | null): void
  item: HighlightedItem
}

/**
 * Switching off passes null, so the earlier colour is not kept here: switching on again starts
 * from DEFAULT_HIGHLIGHT_COLOR.
 */
export function HighlightColorRow({
  highlightColor,
  setHighlightColor,
  item,
}: HighlightColorRowProps) {
  const label = getStringAssets().ROUTINE_FORM.LABEL.CHALLENGE
  // Handles palette presses only. The switch calls setHighlightColor directly, so turning the
  // highlight on or off sends no event from here.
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
          <SampleRow
            isFirstRow
            isLastRow
            occasion={item.occasion}
            title={item.title}
            icon={item.icon || DEFAULT_ICON}
            color={highlightColor}
          />
          <HighlightPalette label={label} chosen={highlightColor} onChoose={choose} />
        </View>
      )}
    </>
  )
}

const styles = StyleSheet.create({
  selector: { gap: 8, paddingHorizontal: 16, paddingBottom: 16 },
})
