import { StyleSheet } from 'react-native'
import { t } from '#/localization/translation'
import { gray60 } from '#/ui/colors'
import { XIcon } from '#/ui/icons'
import { Touchable, type TouchableProps } from '#/ui/touchable'

/** The cross in the top right corner of a dialog's card. Render it as the last child. */
export const DialogCloseButton = ({ style, ...rest }: TouchableProps) => (
  <Touchable aria-label={t('COMMON_CLOSE')} {...rest} style={[styles.button, style]}>
    <XIcon width={20} height={20} fillColor={gray60} />
  </Touchable>
)

const styles = StyleSheet.create({
  button: { position: 'absolute', top: 4, right: 4, padding: 12 },
})
