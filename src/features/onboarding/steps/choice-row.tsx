/*
 * Draws one answer as a pressable row with an optional emoji, the label and a check mark. It holds
 * no state: the parent passes `isSelected` and changes it in `onPress`.
 */
import { StyleSheet, View } from 'react-native'
import { gray10, gray100, routineGreen5, routineGreen60, white } from '#/ui/colors'
import { RoundCheckFillIcon } from '#/ui/icons'
import { Body16Regular, CustomText, FontWeight } from '#/ui/text-presets'
import { Touchable } from '#/ui/touchable'

interface ChoiceRowProps {
  emoji?: string
  /**
   * Also the accessible name of the whole row, so screen readers leave out the emoji.
   */
  label: string
  isSelected: boolean
  /**
   * For questions with several answers. Screen readers then announce a checkbox instead of a
   * pressed button; the looks stay the same.
   */
  isCheckBox?: boolean
  onPress(): void
}

/** An answer. It always leaves space for the check mark, so that selecting it moves nothing. */
export const ChoiceRow = ({ emoji, label, isSelected, isCheckBox, onPress }: ChoiceRowProps) => (
  <Touchable
    {...(isCheckBox
      ? { role: 'checkbox', 'aria-checked': isSelected }
      : { 'aria-pressed': isSelected })}
    aria-label={label}
    onPress={onPress}
    style={[styles.row, isSelected && styles.selected]}
  >
    {!!emoji && (
      <CustomText fontSize={22} lineHeight={1.27} maxFontSizeMultiplier={1.2}>
        {emoji}
      </CustomText>
    )}
    <Body16Regular
      color={gray100}
      fontWeight={isSelected ? FontWeight.semibold : FontWeight.regular}
      style={styles.label}
    >
      {label}
    </Body16Regular>
    <View style={styles.check}>
      {isSelected && <RoundCheckFillIcon width={28} height={28} fillColor={routineGreen60} />}
    </View>
  </Touchable>
)

/**
 * A selected row trades padding for its thicker border: 17 + 1 equals 16 + 2 at the sides, and 15
 * + 1 equals 14 + 2 above and below. Change both styles together, or rows will shift when tapped.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginBottom: 8,
    paddingVertical: 15,
    paddingHorizontal: 17,
    borderWidth: 1,
    borderRadius: 16,
    borderColor: gray10,
    backgroundColor: white,
  },
  selected: {
    paddingVertical: 14,
    paddingHorizontal: 16,
    borderWidth: 2,
    borderColor: routineGreen60,
    backgroundColor: routineGreen5,
  },
  label: { flex: 1 },
  check: { width: 28, height: 28 },
})
