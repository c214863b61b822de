/*
 * Draws a small green speech bubble that floats over the top right corner of its parent, or
 * nothing while it is closed. It keeps no state: the parent decides through `isOpen`. The
 * translated message goes through RichText, which renders its bold parts with the bold preset.
 */
import { StyleSheet, View } from 'react-native'
import { t } from '#/localization/translation'
import { elevation2, routineGreen70, white } from '#/ui/colors'
import { RichText } from '#/ui/rich-text'
import { Detail13Bold, Detail13Regular } from '#/ui/text-presets'

/** Shown after a badge was lost. Points at the arrow that opens the explanation of the badges. */
export function BadgeReacquisitionPopup({ isOpen }: { isOpen: boolean }) {
  if (!isOpen) return null
  return (
    <View role="status" style={styles.bubble}>
      <View style={styles.tip} />
      <Detail13Regular color={white} textAlign="right">
        <RichText
          text={t('BADGE_REACQUISITION_POPUP_MESSAGE')}
          tags={{ bold: part => <Detail13Bold color={white}>{part}</Detail13Bold> }}
        />
      </Detail13Regular>
    </View>
  )
}

/**
 * The tip is a square turned by 45 degrees. It starts 5 points above the bubble and shares its
 * green, so just the upper corner stands out, as an arrow. `pointerEvents: 'none'` lets presses
 * reach what lies under the bubble.
 */
const styles = StyleSheet.create({
  bubble: {
    position: 'absolute',
    top: -8,
    right: -6,
    zIndex: 1,
    maxWidth: 190,
    paddingVertical: 6,
    paddingHorizontal: 12,
    borderRadius: 8,
    backgroundColor: routineGreen70,
    pointerEvents: 'none',
    ...elevation2,
  },
  tip: {
    position: 'absolute',
    top: -5,
    right: 12,
    width: 12,
    height: 12,
    backgroundColor: routineGreen70,
    transform: [{ rotate: '45deg' }],
  },
})
