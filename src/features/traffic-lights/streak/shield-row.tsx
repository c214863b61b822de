/*
 * Shows how many streak shields the person has and explains their rules. The row opens a dialog on
 * a tap, and both contain the same chip, which reads the count itself. The shield picture is
 * exported for the screen that announces a new shield.
 */
import { StyleSheet, View } from 'react-native'
import { commonImages } from '#/assets/images'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { showDialog } from '#/services/modality'
import { dimmedColor, gray50, gray80, gray100, lightBlue10, lightBlue50 } from '#/ui/colors'
import { InformationIcon } from '#/ui/icons/later'
import { Image } from '#/ui/image'
import { BaseModal, DialogCloseButton } from '#/ui/modals'
import { Body14Regular, Title14Bold, Title18Bold } from '#/ui/text-presets'
import { Touchable } from '#/ui/touchable'
import { useStreakCounts } from './use-streak-counts'

/**
 * The dialog lists the rules in this order and uses each name as both React key and translation
 * key, so the names must be unique.
 */
const rules = [
  'STREAK_SHIELD_TOOLTIP_MODAL_TEXT_1',
  'STREAK_SHIELD_TOOLTIP_MODAL_TEXT_2',
  'STREAK_SHIELD_TOOLTIP_MODAL_TEXT_3',
] as const

export const Shield = ({ size }: { size: number }) => (
  <Image source={commonImages.streakShield} style={{ width: size, height: size }} />
)

/**
 * Reads the count on its own instead of taking a prop, so the chip in an open dialog follows the
 * store as the one in the row does. A null count is written as 0 here; only ShieldRow treats null
 * as a reason to hide.
 */
const CountChip = () => (
  <View style={styles.chip}>
    <Title14Bold color={lightBlue50}>
      {t('STREAK_SHIELD_INFO_SCREEN_SHIELD_COUNT', { n: useStreakCounts().shields ?? 0 })}
    </Title14Bold>
  </View>
)

const StreakShieldTooltipModal = ({ onRequestClose }: { onRequestClose(): void }) => (
  <BaseModal overlayColor={dimmedColor} onRequestClose={onRequestClose}>
    <DialogCloseButton onPress={onRequestClose} />
    <View style={styles.tooltip}>
      <Shield size={52} />
      <Title18Bold role="heading" color={gray100} textAlign="center">
        {t('STREAK_SHIELD_TOOLTIP_MODAL_TITLE')}
      </Title18Bold>
      <View style={styles.rules}>
        {rules.map(rule => (
          <View key={rule} style={styles.rule}>
            <Body14Regular color={gray80}>•</Body14Regular>
            <Body14Regular color={gray80} style={styles.ruleText}>
              {t(rule)}
            </Body14Regular>
          </View>
        ))}
      </View>
      <CountChip />
    </View>
  </BaseModal>
)

/**
 * The dialog gets its close function from showDialog and passes it on to both the overlay and the
 * close button.
 */
function openTooltip(): void {
  showDialog('StreakShieldTooltip', close => <StreakShieldTooltipModal onRequestClose={close} />)
  trackEvent({ eventName: EventNames.press_shield_tooltip })
}

export function ShieldRow() {
  // Null means that there is no count to show, for example without a profile. A count of 0 still
  // shows the row, so the rules can be read before the first shield is earned.
  if (useStreakCounts().shields === null) return null
  return (
    <Touchable onPress={openTooltip} style={styles.row}>
      <Shield size={24} />
      <CountChip />
      <InformationIcon width={20} height={20} fillColor={gray50} />
    </Touchable>
  )
}

/**
 * The row keeps a height of at least 44 for tapping, though its icons are only 24 and 20 high. The
 * chip may shrink, and a rule's text fills the width beside its bullet, so long translations wrap
 * inside them.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44 },
  chip: {
    flexShrink: 1,
    paddingVertical: 5,
    paddingHorizontal: 12,
    borderRadius: 16,
    backgroundColor: lightBlue10,
  },
  tooltip: { alignItems: 'center', gap: 14, padding: 24, paddingTop: 32 },
  rules: { alignSelf: 'stretch', gap: 6, marginBottom: 4 },
  rule: { flexDirection: 'row', gap: 8 },
  ruleText: { flex: 1 },
})
