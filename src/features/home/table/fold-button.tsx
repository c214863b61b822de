import { StyleSheet } from 'react-native'
import { gray80 } from '#/ui/colors'
import { ArrowFillIcon } from '#/ui/icons'
import { Touchable } from '#/ui/touchable'

interface FoldButtonProps {
  title: string
  isFolded: boolean
  onPress(): void
}

/** Replaces the row number. */
export const FoldButton = ({ title, isFolded, onPress }: FoldButtonProps) => (
  <Touchable aria-label={title} aria-expanded={!isFolded} onPress={onPress} style={styles.button}>
    <ArrowFillIcon
      width={14}
      height={14}
      fillColor={gray80}
      style={!isFolded && { transform: [{ rotate: '90deg' }] }}
    />
  </Touchable>
)

const styles = StyleSheet.create({
  button: { flex: 1, width: 24, minHeight: 24, alignItems: 'center', justifyContent: 'center' },
})
