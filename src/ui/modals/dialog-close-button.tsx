import { StyleSheet } from 'react-native'
import { t } from '#/localization/translation'
import { gray60 } from '#/ui/colors'
import { XIcon } from '#/ui/icons'
import { Touchable, type TouchableProps } from '#/ui/touchable'

interface DialogCloseButtonProps extends TouchableProps {
  /** Size of the cross. The pressable area stays the same. */
  size?: number
}

export const DialogCloseButton = ({ size = 20, style, ...rest }: DialogCloseButtonProps) => (
  <Touchable aria-label={t('COMMON_CLOSE')} {...rest} style={[styles.button, style]}>
    <XIcon width={size} height={size} fillColor={gray60} />
  </Touchable>
)

const styles = StyleSheet.create({
  button: {
    position: 'absolute',
    top: 4,
    right: 4,
    zIndex: 1,
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
  },
})
