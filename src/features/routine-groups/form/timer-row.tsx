/*
 * Draws the form's timer row: a label with a question button, an optional badge and the switch. It
 * keeps no state, so the parent owns the value and reacts to both callbacks.
 */
import { StyleSheet, View } from 'react-native'
import { t } from '#/localization/translation'
import { gray50, LIGHT_COLORS } from '#/ui/colors'
import { FormRow, RowLabel } from '#/ui/form/form-components'
import { QuestionIcon } from '#/ui/icons/later'
import { Switch } from '#/ui/inputs'
import { Touchable } from '#/ui/touchable'
import { Paragraph6 } from '#/ui/typography'

interface TimerRowProps {
  isOn: boolean
  /**
   * Shows the NEW badge next to the label.
   */
  isNew: boolean
  /**
   * Gets no new value, so the parent has to derive it from the current one.
   */
  onFlip(): void
  onAsk(): void
}

/**
 * The question icon has no text, hence its own aria-label. Its hitSlop of 12 on each side widens
 * the 18 point icon to a touch area of 42.
 */
export const TimerRow = ({ isOn, isNew, onFlip, onAsk }: TimerRowProps) => (
  <FormRow>
    <View style={styles.label}>
      <RowLabel>{t('ROUTINE_GROUP_FORM_TIMER_LABEL')}</RowLabel>
      <Touchable
        aria-label={`${t('ROUTINE_GROUP_FORM_TIMER_LABEL')}: ${t('COMMON_INFORMATION')}`}
        hitSlop={12}
        onPress={onAsk}
      >
        <QuestionIcon width={18} height={18} fillColor={gray50} />
      </Touchable>
      {isNew && (
        <View style={styles.badge}>
          <Paragraph6 fontWeight="bold" color={LIGHT_COLORS.gray90}>
            NEW
          </Paragraph6>
        </View>
      )}
    </View>
    <Switch aria-label={t('ROUTINE_GROUP_FORM_TIMER_LABEL')} checked={isOn} onChange={onFlip} />
  </FormRow>
)

const styles = StyleSheet.create({
  label: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 6 },
  badge: {
    paddingVertical: 1,
    paddingHorizontal: 6,
    borderRadius: 8,
    backgroundColor: LIGHT_COLORS.lightYellow30,
    pointerEvents: 'none',
  },
})
