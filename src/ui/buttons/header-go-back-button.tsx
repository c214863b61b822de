/*
 * Draws a back arrow as a button without visible text; going back is left to the caller's
 * `onPress`.
 */
import { StyleSheet } from 'react-native'
import { t } from '#/localization/translation'
import { black } from '#/ui/colors'
import { ArrowLeftIcon } from '#/ui/icons'
import { Touchable } from '#/ui/touchable'

interface HeaderGoBackButtonProps {
  onPress?(): void
  disabled?: boolean
}

/**
 * The label names the button for screen readers, since an icon has no text. Padding of 12 around
 * the 24 wide icon makes a touch area of 48 by 48.
 */
export const HeaderGoBackButton = ({ onPress, disabled = false }: HeaderGoBackButtonProps) => (
  <Touchable
    aria-label={t('COMMON_BACK')}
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
