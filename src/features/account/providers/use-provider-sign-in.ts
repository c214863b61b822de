import { withTimeout } from '#/domain/wait'
import { prepareSignIn } from '#/features/account/entering'
import { startAsGuest, tellGuestFailure } from '#/features/account/guest'
import { providerNameById } from '#/features/account/provider-names'
import { type TranslationKey, t } from '#/localization/translation'
import { logInWith } from '#/platform/providers/login'
import type { Logins, ProviderName } from '#/platform/providers/logins'
import { type AnalyticsEvent, trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import type { AppStore } from '#/store/create-store'
import { useAppStore } from '#/store/hooks'
import { useHeldRestarts } from '#/ui/form/use-confirm-leave'
import { useBusy } from '#/ui/screen/use-busy'
import { type Attempt, describeProviderFailure } from './attempt'
import { signInWithApple, signInWithFacebook, signInWithGoogle } from './credential-sign-ins'
import { showSignInMessage } from './sign-in-message'
import { signInWithKakao, signInWithLine } from './token-sign-ins'

interface Way<Name extends ProviderName> {
  pressEvent: AnalyticsEvent['eventName']
  signIn(login: Logins[Name], attempt: Attempt): Promise<void>
  /** Shown if the login or its email address belongs to another account. */
  takenText: TranslationKey
}

const ways: { [Name in ProviderName]: Way<Name> } = {
  google: {
    pressEvent: EventNames.press_google_login,
    signIn: signInWithGoogle,
    takenText: 'SIGN_IN_WITH_APPLE_FOR_ANDROID_SCREEN_ALREADY_SIGNED_UP',
  },
  apple: {
    pressEvent: EventNames.press_apple_login,
    signIn: signInWithApple,
    takenText: 'SIGN_IN_WITH_APPLE_SCREEN_ALREADY_SINGED_UP',
  },
  facebook: {
    pressEvent: EventNames.press_facebook_login,
    signIn: signInWithFacebook,
    takenText: 'SIGN_IN_WITH_FACEBOOK_SCREEN_ALREADY_SIGNED_UP',
  },
  kakao: {
    pressEvent: EventNames.press_kakao_login,
    signIn: signInWithKakao,
    takenText: 'SIGN_IN_WITH_KAKAO_SCREEN_ALREADY_SIGNED_UP',
  },
  line: {
    pressEvent: EventNames.press_line_login,
    signIn: signInWithLine,
    takenText: 'SIGN_IN_WITH_LINE_SCREEN_ALREADY_SIGNED_UP',
  },
}

const LONGEST_SIGN_IN = 20_000

/** Only the cloud's part has a timeout. The provider's window can stay open for any time. */
async function attempt<Name extends ProviderName>(name: Name, store: AppStore, from?: string) {
  const way: Way<Name> = ways[name]
  trackEvent({ eventName: way.pressEvent })
  const login = await logInWith(name)
  if (!login) return
  const guestUid = await prepareSignIn(store)
  await withTimeout(LONGEST_SIGN_IN, way.signIn(login, { store, guestUid, from }))
}

/** Runs one provider sign-in at a time. */
export function useProviderSignIn(from?: string) {
  const store = useAppStore()
  const { isBusy, run } = useBusy()
  // Coming back from the provider's window could otherwise restart the app with newer code.
  useHeldRestarts(isBusy)

  const signInWith = (name: ProviderName) =>
    run(() => attempt(name, store, from), {
      timeout: null,
      onFailure(error) {
        const takenText = t(ways[name].takenText, { provider: providerNameById(name) ?? '' })
        showSignInMessage(describeProviderFailure(error, takenText))
      },
    })

  return {
    isBusy,
    signInWith,
    startAsGuest: () =>
      run(() => startAsGuest(store, 'anonymous'), { onFailure: tellGuestFailure }),
  }
}
