/*
 * Draws one category as a pressable chip whose colours and font weight follow the selection. It
 * keeps no state: the caller passes isChosen and changes it in onPress.
 */
import { StyleSheet } from 'react-native'
import { gray5, gray50, gray80 } from '#/ui/colors'
import { Touchable } from '#/ui/touchable'
import { Paragraph2 } from '#/ui/typography'

interface CategoryChipProps {
  label: string
  /** The background while the chip is selected. */
  color: string
  isChosen: boolean
  onPress(): void
}

export const CategoryChip = ({ label, color, isChosen, onPress }: CategoryChipProps) => (
  <Touchable
    aria-pressed={isChosen}
    hitSlop={4}
    onPress={onPress}
    style={[styles.chip, { backgroundColor: isChosen ? color : gray5 }]}
  >
    <Paragraph2 color={isChosen ? gray80 : gray50} fontWeight={isChosen ? '700' : '400'}>
      {label}
    </Paragraph2>
  </Touchable>
)

/**
 * The radius is larger than half the chip's height, so the ends are fully round.
 */
const styles = StyleSheet.create({
  chip: { paddingVertical: 8, paddingHorizontal: 14, borderRadius: 100 },
})
