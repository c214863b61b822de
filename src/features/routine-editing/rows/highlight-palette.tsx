/*
 * Draws the highlight colours as a radio group of round swatches. The chosen colour comes from the
 * parent and a press only reports a colour back, so the check mark moves once the parent passes
 * the new value. The one thing read from the store is the flag that adds the rings.
 */
import { LinearGradient } from 'expo-linear-gradient'
import { StyleSheet, View } from 'react-native'
import type { ColorName } from '#/assets/palettes'
import { useAppSelector } from '#/store/hooks'
import { colors, gray20, gray60, gray80, highlightColor16, ownColors } from '#/ui/colors'
import { CheckIcon } from '#/ui/icons/later'
import { Touchable } from '#/ui/touchable'

export const DEFAULT_HIGHLIGHT_COLOR = highlightColor16

/**
 * The numbers give the display order and are looked up as colour names, so 16 becomes
 * colors.highlightColor16. The default colour stands first. Colours also serve as React keys, so a
 * row must not hold the same one twice.
 */
const rows = [
  [16, 15, 17, 18, 19, 20, 21],
  [1, 2, 3, 4, 5, 6, 7],
  [8, 9, 10, 11, 12, 13, 14],
].map(row => row.map(number => colors[`highlightColor${number}` as ColorName]))

interface SwatchProps {
  name: string
  color: string
  isChosen: boolean
  /** A developer switch adds a bright ring to every colour but the first. */
  isRinged: boolean
  onPress(): void
}

/**
 * A ringed swatch shrinks from 32 to 28 inside its 34-point place, which leaves (34 - 28) / 2 = 3
 * points of gradient visible around it.
 */
const Swatch = ({ name, color, isChosen, isRinged, onPress }: SwatchProps) => (
  <Touchable
    role="radio"
    aria-label={name}
    aria-checked={isChosen}
    hitSlop={5}
    activeOpacity={isRinged ? 1 : undefined}
    onPress={onPress}
    style={styles.place}
  >
    {isRinged && (
      <LinearGradient
        colors={['#bb52aa', '#fffb20']}
        start={{ x: 0, y: 0.5 }}
        end={{ x: 1, y: 0.5 }}
        style={styles.ring}
      />
    )}
    <View
      style={[
        styles.swatch,
        isRinged && styles.ringed,
        { backgroundColor: color, borderColor: isChosen ? gray60 : gray20 },
      ]}
    >
      {isChosen && <CheckIcon width={18} height={18} fillColor={gray80} />}
    </View>
  </Touchable>
)

interface HighlightPaletteProps {
  label: string
  chosen: string
  onChoose(color: string): void
}

/**
 * Swatches are named by position, not by colour number: the first of the second row is 1 * 7 + 0 +
 * 1 = 8. That sum needs rows of equal length. The chosen colour is compared without regard to
 * case, so "#ffaa00" matches "#FFAA00".
 */
export function HighlightPalette({ label, chosen, onChoose }: HighlightPaletteProps) {
  const hasRings = useAppSelector(({ extra }) => extra.highlightColorEasterEggEnable)
  return (
    <View role="radiogroup" aria-label={label}>
      {rows.map((row, rowIndex) => (
        <View key={row[0]} style={styles.row}>
          {row.map((color, index) => (
            <Swatch
              key={color}
              name={`${label} ${rowIndex * row.length + index + 1}`}
              color={color}
              isChosen={color.toUpperCase() === chosen.toUpperCase()}
              isRinged={hasRings && color !== DEFAULT_HIGHLIGHT_COLOR}
              onPress={() => onChoose(color)}
            />
          ))}
        </View>
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between', marginTop: 10 },
  place: { width: 34, height: 34, alignItems: 'center', justifyContent: 'center' },
  ring: { position: 'absolute', width: 34, height: 34, borderRadius: 17 },
  swatch: {
    ...ownColors,
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 16,
  },
  ringed: { width: 28, height: 28 },
})
