/*
 * Lays out the numbers from 1 to count as toggle buttons whose size follows from the measured
 * width. The choice belongs to the parent: a press reports a new list, and the grid changes when
 * that list comes back as a prop.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { gray90, LIGHT_COLORS, routineGreen60, white } from '#/ui/colors'
import { Touchable } from '#/ui/touchable'
import { Paragraph1 } from '#/ui/typography'
import { toggleNumber } from './toggle-number'

interface NumberGridProps {
  count: number
  columns: number
  chosen: readonly number[]
  /**
   * Receives the whole new list, not just the pressed number.
   */
  onChange(chosen: number[]): void
  /** The accessible name, for numbers that need an explanation. */
  nameOf?(number: number): string
}

/**
 * Each button has half of this as its margin on every side, so neighbours are 4 apart.
 */
const GAP = 4

/** A grid of round number buttons, of which at least one is always chosen. */
export function NumberGrid({ count, columns, chosen, onChange, nameOf = String }: NumberGridProps) {
  const [width, setWidth] = useState(0)
  // Rounding down keeps a full row within the width. With 360 and 7 columns, 51 - 4 gives 47;
  // seven buttons with their margins take 357, and an eighth wraps.
  const size = Math.floor(width / columns) - GAP
  // Until the first layout the width is 0, so the group is rendered without buttons just to be
  // measured.
  return (
    <View
      role="group"
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={styles.grid}
    >
      {width > 0 &&
        Array.from({ length: count }, (_, index) => index + 1).map(number => {
          const isChosen = chosen.includes(number)
          return (
            <Touchable
              key={number}
              role="checkbox"
              aria-label={nameOf(number)}
              aria-checked={isChosen}
              onPress={() => onChange(toggleNumber(chosen, number))}
              style={[
                styles.cell,
                { width: size, height: size, borderRadius: size / 2 },
                { backgroundColor: isChosen ? routineGreen60 : white },
              ]}
            >
              <Paragraph1
                fontWeight={isChosen ? 'bold' : 'normal'}
                color={isChosen ? LIGHT_COLORS.white : gray90}
              >
                {number}
              </Paragraph1>
            </Touchable>
          )
        })}
    </View>
  )
}

const styles = StyleSheet.create({
  grid: { width: '100%', flexDirection: 'row', flexWrap: 'wrap' },
  cell: { alignItems: 'center', justifyContent: 'center', margin: GAP / 2 },
})
