import { StyleSheet, View } from 'react-native'
import type { SignInProvider } from '#/domain/people/sign-in'
import { providerName } from '#/features/account/provider-names'
import { t } from '#/localization/translation'
import { LIGHT_COLORS } from '#/ui/colors'
import { Body16Regular } from '#/ui/text-presets'

/** A bubble above its parent that points down at it. */
export const GuessedProviderHint = ({ provider }: { provider: SignInProvider }) => (
  <View style={styles.hint}>
    <Body16Regular color={LIGHT_COLORS.white} textAlign="center" style={styles.bubble}>
      {t('SIGN_IN_SCREEN_GUESSING_PROVIDER', { provider: providerName(provider)?.trim() ?? '' })}
    </Body16Regular>
    <View style={styles.tip} />
  </View>
)

const styles = StyleSheet.create({
  hint: {
    position: 'absolute',
    right: 0,
    bottom: '100%',
    left: 0,
    alignItems: 'center',
    transform: [{ translateY: 12 }],
    pointerEvents: 'none',
  },
  bubble: {
    paddingVertical: 2,
    paddingHorizontal: 12,
    borderRadius: 14,
    overflow: 'hidden',
    backgroundColor: LIGHT_COLORS.routineGreen70,
  },
  tip: {
    borderTopWidth: 6,
    borderRightWidth: 6,
    borderLeftWidth: 6,
    borderColor: 'transparent',
    borderTopColor: LIGHT_COLORS.routineGreen70,
  },
})
