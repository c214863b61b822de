/*
 * Draws an X icon as a button; a caller's props can replace the default label, while its style is
 * added to the padding.
 */
import { StyleSheet } from 'react-native'
import { t } from '#/localization/translation'
import { gray80 } from '#/ui/colors'
import { XIcon } from '#/ui/icons'
import { Touchable, type TouchableProps } from '#/ui/touchable'

/** For screens without a header. */
export const CloseButton = ({ style, ...rest }: TouchableProps) => (
  <Touchable aria-label={t('COMMON_CLOSE')} {...rest} style={[styles.button, style]}>
    <XIcon width={30} height={30} fillColor={gray80} />
  </Touchable>
)

/**
 * 30 for the icon plus 7 on both sides makes 44 by 44.
 */
const styles = StyleSheet.create({
  button: { padding: 7 },
})
