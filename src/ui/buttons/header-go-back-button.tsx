import { StyleSheet } from 'react-native'
import { black } from '#/ui/colors'
import { ArrowLeftIcon } from '#/ui/icons'
import { useSpokenName } from '#/ui/spoken-names'
import { Touchable } from '#/ui/touchable'

interface HeaderGoBackButtonProps {
  onPress?(): void
  disabled?: boolean
}

export const HeaderGoBackButton = ({ onPress, disabled = false }: HeaderGoBackButtonProps) => (
  <Touchable
    aria-label={useSpokenName('back')}
    onPress={onPress}
    disabled={disabled}
    style={styles.button}
  >
    <ArrowLeftIcon width={24} height={24} fillColor={black} />
  </Touchable>
)

const styles = StyleSheet.create({
  button: { padding: 12 },
})
