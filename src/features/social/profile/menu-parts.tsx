/*
 * Defines a menu row, an underlined text button and the styles they share.
 */
import { StyleSheet } from 'react-native'
import { gray40, gray60, oliveGreen100 } from '#/ui/colors'
import { ArrowRightIcon } from '#/ui/icons'
import { Touchable } from '#/ui/touchable'
import { Paragraph1, Paragraph3 } from '#/ui/typography'

interface PressProps {
  label: string
  onPress(): void
}

/**
 * The label takes up the free width, which pushes the arrow to the far edge.
 */
export const MenuRow = ({
  label,
  onPress,
  color = oliveGreen100,
  hasArrow = true,
}: PressProps & { color?: string; hasArrow?: boolean }) => (
  <Touchable onPress={onPress} style={menuStyles.row}>
    <Paragraph1 color={color} style={menuStyles.label}>
      {label}
    </Paragraph1>
    {hasArrow && <ArrowRightIcon width={18} height={18} fillColor={gray40} />}
  </Touchable>
)

/**
 * hitSlop extends the touch area by 10 on each side, since the text alone is a small target.
 */
export const QuietButton = ({ label, onPress }: PressProps) => (
  <Touchable hitSlop={10} onPress={onPress}>
    <Paragraph3 color={gray60} style={menuStyles.underlined}>
      {label}
    </Paragraph3>
  </Touchable>
)

export const menuStyles = StyleSheet.create({
  row: { minHeight: 52, flexDirection: 'row', alignItems: 'center', gap: 12 },
  label: { flex: 1 },
  underlined: { textDecorationLine: 'underline' },
})
