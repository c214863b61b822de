/*
 * Renders an underlined grey text label as a low-key button, whose touch area reaches 10 units
 * beyond the text on every side.
 */
import { StyleSheet } from 'react-native'
import { gray60 } from '#/ui/colors'
import { Touchable } from '#/ui/touchable'
import { Paragraph3 } from '#/ui/typography'

export const QuietButton = ({ label, onPress }: { label: string; onPress(): void }) => (
  <Touchable hitSlop={10} onPress={onPress}>
    <Paragraph3 color={gray60} style={styles.underlined}>
      {label}
    </Paragraph3>
  </Touchable>
)

const styles = StyleSheet.create({ underlined: { textDecorationLine: 'underline' } })
