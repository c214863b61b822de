import { StyleSheet, View } from 'react-native'
import { core } from '#/data/core'
import { signInHistory } from '#/data/sign-in-history'
import { SignInProvider } from '#/domain/people/sign-in'
import { providerName } from '#/features/account/provider-names'
import { t } from '#/localization/translation'
import { LIGHT_COLORS } from '#/ui/colors'
import { useLoad } from '#/ui/screen/use-load'
import { Body16Regular } from '#/ui/text-presets'

/** How somebody signed in on this phone before, if that can be told. */
export function useGuessingSignInProvider(): SignInProvider | null {
  const guess = useLoad('signInProvider', async () => {
    const userUids = signInHistory.listUserUids()
    if (userUids.some(userUid => userUid.includes('kakao'))) return SignInProvider.kakao
    return userUids[0] ? core.auth.getSignInProvider(userUids[0]) : null
  })
  return guess.value ?? null
}

/** A bubble that points at its parent from above. */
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
