import { LinearGradient } from 'expo-linear-gradient'
import { useAtomValue } from 'jotai'
import { useState } from 'react'
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { commonImages } from '#/assets/images'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import {
  gray60,
  gray70,
  gray100,
  LIGHT_COLORS,
  ownColors,
  routineGreen60,
  white,
} from '#/ui/colors'
import { Image } from '#/ui/image'
import { Meadow } from '#/ui/meadow'
import { Pressable } from '#/ui/pressable'
import { Body14Regular, Body16Regular, Heading26Bold, Title17Bold } from '#/ui/text-presets'
import { Touchable } from '#/ui/touchable'
import { windowHeightAtom } from '#/ui/window-size'
import { useIntroSignIn } from './use-intro-sign-in'

const TAPS_TO_TESTERS = 5

function openSignIn(): void {
  trackEvent({ eventName: EventNames.press_already_have_account })
  navigateTo(RouteName.SignIn)
}

/** The last page of the intro, where people start as a guest or sign in. */
export default function IntroSignInScreen() {
  const { isBusy, start, startAsTester } = useIntroSignIn()
  const [mascotTaps, setMascotTaps] = useState(0)
  const windowHeight = useAtomValue(windowHeightAtom)
  const { top, bottom } = useSafeAreaInsets()
  const pressCorner = (skipsQuestions: boolean) => () => {
    if (mascotTaps >= TAPS_TO_TESTERS) startAsTester(skipsQuestions)
  }

  return (
    <View style={styles.page}>
      <Meadow style={styles.background} />
      <ScrollView contentContainerStyle={[styles.content, { paddingTop: top + 112 }]}>
        <Heading26Bold role="heading" aria-level={1} textAlign="center" color={gray100}>
          {t('COUNSEL_ONBOARDING_INTRO_SCREEN_TITLE')}
        </Heading26Bold>
        <Body16Regular
          textAlign="center"
          color={gray70}
          style={{ marginTop: 12, marginBottom: Math.max(0, windowHeight / 2 - 270) }}
        >
          {t('COUNSEL_ONBOARDING_INTRO_SCREEN_SUBTITLE')}
        </Body16Regular>
        <View>
          <Pressable
            aria-hidden
            focusable={false}
            tabIndex={-1}
            onPress={() => setMascotTaps(mascotTaps + 1)}
            testID="mascot"
          >
            <Image source={commonImages.pelkoTipIcon2x} style={styles.mascot} />
          </Pressable>
          <View style={styles.corners}>
            {[true, false].map(skipsQuestions => (
              <Pressable
                key={String(skipsQuestions)}
                aria-hidden
                focusable={false}
                tabIndex={-1}
                onPress={pressCorner(skipsQuestions)}
                style={styles.corner}
              />
            ))}
          </View>
        </View>
      </ScrollView>
      <LinearGradient colors={['transparent', white]} style={styles.fade} />
      <View style={[styles.actions, { paddingBottom: bottom + 24 }]}>
        <Touchable
          aria-label={t('INTRO_NEXT_BUTTON2')}
          aria-busy={isBusy}
          disabled={isBusy}
          onPress={start}
          style={[styles.start, isBusy && ownColors]}
        >
          {isBusy ? (
            <ActivityIndicator size="small" color={LIGHT_COLORS.white} />
          ) : (
            <Title17Bold color={LIGHT_COLORS.white}>{t('INTRO_NEXT_BUTTON2')}</Title17Bold>
          )}
        </Touchable>
        <Touchable role="link" onPress={openSignIn} style={styles.signIn}>
          <Body14Regular color={gray60} style={styles.underlined}>
            {t('INTRO_ALREADY_HAVE_ACCOUNT')}
          </Body14Regular>
        </Touchable>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: white },
  background: { position: 'absolute', top: -60, width: '100%', height: '100%' },
  content: { flexGrow: 1, alignItems: 'center', paddingHorizontal: 24, paddingBottom: 50 },
  mascot: { width: 160, height: 160 },
  corners: {
    position: 'absolute',
    bottom: -50,
    width: 160,
    flexDirection: 'row',
    justifyContent: 'space-between',
  },
  corner: { width: 50, height: 50 },
  fade: { height: 60, marginTop: -60, pointerEvents: 'none' },
  actions: { paddingHorizontal: 20, backgroundColor: white },
  start: {
    height: 56,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 28,
    backgroundColor: routineGreen60,
  },
  signIn: { alignSelf: 'center', marginTop: 8, padding: 12 },
  underlined: { textDecorationLine: 'underline' },
})
