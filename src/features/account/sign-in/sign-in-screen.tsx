import { LinearGradient } from 'expo-linear-gradient'
import { useAtomValue } from 'jotai'
import { useEffect, useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { commonImages } from '#/assets/images'
import { signInHistory } from '#/data/sign-in-history'
import { arrangeSignInButtons, type SignInButton } from '#/domain/people/sign-in-buttons'
import { CloseButton } from '#/features/account/close-button'
import { PrivacyPolicy, TermsAndConditions } from '#/features/account/policy-links'
import { useProviderSignIn } from '#/features/account/providers/use-provider-sign-in'
import { useHomeWhenSignedUp } from '#/features/account/use-home-when-signed-up'
import { languageAtom } from '#/localization/atoms'
import { t } from '#/localization/translation'
import { device } from '#/platform/device'
import { canLogInWith } from '#/platform/providers/login'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { navigateTo, type ScreenProps } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { useAppSelector } from '#/store/hooks'
import { gray5, gray60, gray80, gray100, white } from '#/ui/colors'
import { Image } from '#/ui/image'
import { RichText } from '#/ui/rich-text'
import { BusyOverlay } from '#/ui/screen/busy-overlay'
import { Body15Regular, Detail13Regular, Heading26Bold } from '#/ui/text-presets'
import { Touchable } from '#/ui/touchable'
import { GuessedProviderHint } from './guessed-provider'
import { OtherWaysSheet, SupportButton } from './other-ways-sheet'
import { WayButton } from './way-button'

const policyTags = { Terms: () => <TermsAndConditions />, Policy: () => <PrivacyPolicy /> }

/** Lists all sign-in methods. Guests who choose one keep their account and data. */
export default function SignInScreen({ route }: ScreenProps<RouteName.SignIn>) {
  const language = useAtomValue(languageAtom)
  const isGuest = useAppSelector(({ user }) => user.profile !== null)
  const { isBusy, signInWith, startAsGuest } = useProviderSignIn(route.params?.from)
  const [guess] = useState(signInHistory.guess)
  const [sheetState, setSheetState] = useState<'open' | 'closed' | 'gone'>('gone')
  const { top, bottom } = useSafeAreaInsets()
  const { main, sheet } = arrangeSignInButtons(language, device.system, isGuest, canLogInWith)

  useHomeWhenSignedUp()
  useEffect(() => trackEvent({ eventName: EventNames.view_login_screen }), [])

  function choose(way: SignInButton): void {
    // Skips the sheet's closing animation, during which the next screen could not get the focus.
    setSheetState('gone')
    if (way === 'email') {
      trackEvent({ eventName: EventNames.press_email_login })
      navigateTo(isGuest ? RouteName.SignUp : RouteName.SignInWithEmail)
    } else void signInWith(way)
  }

  function openSheet(): void {
    setSheetState('open')
    trackEvent({ eventName: EventNames.press_another_method_login_button })
  }

  return (
    <View style={styles.page}>
      <Image source={commonImages.signInBackgroundEmoji} style={styles.background} />
      <ScrollView alwaysBounceVertical={false} contentContainerStyle={styles.contents}>
        <View style={[styles.top, { paddingTop: top + 32 }]}>
          <Image
            source={commonImages.loginDashboard}
            contentFit="contain"
            style={styles.illustration}
          />
        </View>
        {/* Covers the pattern, on which text would not be readable. */}
        <LinearGradient
          colors={[`${white}00`, white, white, gray5]}
          locations={[0, 0.05, 0.5, 1]}
          style={styles.bottom}
        >
          <Heading26Bold
            role="heading"
            aria-level={1}
            color={gray100}
            textAlign="center"
            style={styles.title}
          >
            {t('SIGN_IN_SCREEN_TITLE')}
          </Heading26Bold>
          <View style={[styles.ways, { paddingBottom: bottom + 20 }]}>
            {main.map(way => (
              <View key={way}>
                <WayButton way={way} onPress={() => choose(way)} />
                {guess === way && <GuessedProviderHint provider={guess} />}
              </View>
            ))}
            {sheet.length === 0 ? (
              <SupportButton />
            ) : (
              <View style={styles.otherWaysRow}>
                <Touchable onPress={openSheet} style={styles.otherWays}>
                  <Body15Regular color={gray80} style={styles.underlined}>
                    {t('SIGN_IN_SCREEN_ANOTHER_METHOD_LOGIN')}
                  </Body15Regular>
                </Touchable>
                {guess && sheet.some(way => way === guess) && (
                  <GuessedProviderHint provider={guess} />
                )}
              </View>
            )}
            <Detail13Regular color={gray60} textAlign="center">
              <RichText
                text={t('STRINGS_STRINGS_SIGN_IN_BUTTON_LABEL_TERMS_AND_PRIVACY')}
                tags={policyTags}
              />
            </Detail13Regular>
          </View>
        </LinearGradient>
      </ScrollView>
      {!isGuest && (
        <CloseButton
          aria-label={t('SIGN_IN_SCREEN_START_WITHOUT_ACCOUNT')}
          onPress={startAsGuest}
          style={[styles.close, { top: top + 8 }]}
        />
      )}
      {sheetState !== 'gone' && (
        <OtherWaysSheet
          isOpen={sheetState === 'open'}
          ways={sheet}
          onChoose={choose}
          onClose={() => setSheetState('closed')}
        />
      )}
      <BusyOverlay isBusy={isBusy} />
    </View>
  )
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: white },
  background: { position: 'absolute', width: '100%', height: '100%' },
  contents: { flexGrow: 1 },
  // The picture takes the remaining height and shrinks in a low window.
  top: {
    flexGrow: 1000,
    flexBasis: 0,
    maxHeight: 360,
    alignItems: 'center',
    justifyContent: 'flex-end',
    paddingHorizontal: 20,
  },
  illustration: { flexGrow: 1, flexBasis: 0, width: '100%', maxWidth: 360, maxHeight: 230 },
  bottom: { flexGrow: 1 },
  title: { paddingTop: 20, paddingHorizontal: 20 },
  ways: {
    width: '100%',
    maxWidth: 600,
    alignSelf: 'center',
    gap: 8,
    paddingTop: 32,
    paddingHorizontal: 20,
  },
  otherWays: { alignSelf: 'center', padding: 12 },
  otherWaysRow: { marginTop: 12 },
  underlined: { textDecorationLine: 'underline' },
  close: { position: 'absolute', right: 10, borderRadius: 22, backgroundColor: white },
})
