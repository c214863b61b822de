/*
 * Draws an X that calls `onPress`, with a spoken label because the icon has no text.
 */
import { StyleSheet } from 'react-native'
import { t } from '#/localization/translation'
import { gray60 } from '#/ui/colors'
import { XIcon } from '#/ui/icons'
import { Touchable } from '#/ui/touchable'

/** The X in a dialog's upper right corner. */
export const CloseButton = ({ onPress }: { onPress(): void }) => (
  <Touchable aria-label={t('COMMON_CLOSE')} onPress={onPress} style={styles.close}>
    <XIcon width={24} height={24} fillColor={gray60} />
  </Touchable>
)

/**
 * The padding makes the touch area 24 + 2 * 10 = 44 points wide and high. The `zIndex` keeps it
 * above siblings that are rendered later.
 */
const styles = StyleSheet.create({
  close: { position: 'absolute', top: 4, right: 4, zIndex: 1, padding: 10 },
})
