import type { ReactNode } from 'react'
import { Platform, StyleSheet, View } from 'react-native'
import { dimmedColor, gray100, LIGHT_COLORS } from '#/ui/colors'
import { BaseModal, DialogCloseButton } from '#/ui/modals'
import { Title15Bold, Title18Bold } from '#/ui/text-presets'
import { Touchable } from '#/ui/touchable'

/** Stamps and badges share this key, so that two quick presses open only one dialog. */
export const DETAILS_KEY = 'AchievementStampModal'

export const GREEN_BUTTON = {
  background: LIGHT_COLORS.routineGreen40,
  color: LIGHT_COLORS.oliveGreen100,
}

interface RewardModalProps {
  title: string
  buttonLabel: string
  buttonColors?: { background: string; color: string }
  /** Default: closes the dialog. */
  onPressButton?(): void
  /** Disables the button and adds an X that closes the dialog. */
  disabled?: boolean
  onRequestClose(): void
  children: ReactNode
}

/** The dialog for a stamp, a badge or a milestone. */
export const RewardModal = ({
  title,
  buttonLabel,
  buttonColors = GREEN_BUTTON,
  onRequestClose,
  onPressButton = onRequestClose,
  disabled = false,
  children,
}: RewardModalProps) => (
  <BaseModal overlayColor={dimmedColor} onRequestClose={onRequestClose}>
    {disabled && <DialogCloseButton onPress={onRequestClose} />}
    <View style={styles.content}>
      <Title18Bold role="heading" color={gray100} textAlign="center" style={styles.title}>
        {title}
      </Title18Bold>
      {children}
      <Touchable
        disabled={disabled}
        onPress={onPressButton}
        style={[styles.button, { backgroundColor: buttonColors.background }]}
      >
        <Title15Bold
          fontSize={Platform.OS === 'android' ? 14 : 15}
          color={buttonColors.color}
          textAlign="center"
        >
          {buttonLabel}
        </Title15Bold>
      </Touchable>
    </View>
  </BaseModal>
)

const styles = StyleSheet.create({
  content: { alignItems: 'center', gap: 16, padding: 24, paddingTop: 32 },
  title: { paddingHorizontal: 12 },
  button: { alignSelf: 'stretch', marginTop: 4, padding: 13, borderRadius: 8 },
})
