import { Language } from '#/domain/language'

type Provider = 'google' | 'apple' | 'facebook' | 'kakao' | 'line'
export type SignInButton = Provider | 'email'

/** All other buttons are behind "other ways". */
const ON_SCREEN = 3

type BySystem = Record<'ios' | 'android', SignInButton[]>

const usual: BySystem = {
  ios: ['google', 'apple', 'facebook', 'email', 'line', 'kakao'],
  android: ['google', 'facebook', 'email', 'apple', 'line', 'kakao'],
}

const byLanguage: Partial<Record<Language, BySystem>> = {
  [Language.KO]: {
    ios: ['kakao', 'apple', 'google', 'email', 'facebook', 'line'],
    android: ['kakao', 'google', 'email', 'facebook', 'apple', 'line'],
  },
  [Language.JA]: {
    ios: ['line', 'apple', 'google', 'email', 'facebook', 'kakao'],
    android: ['line', 'google', 'email', 'facebook', 'apple', 'kakao'],
  },
}

/**
 * The buttons of the sign-in screen, without providers that do not work here. Behind "other ways",
 * guests can choose email only in Korean, or if nothing else works.
 */
export function arrangeSignInButtons(
  language: Language,
  system: keyof BySystem,
  isGuest: boolean,
  works: (provider: Provider) => boolean,
): { main: SignInButton[]; sheet: SignInButton[] } {
  const order = (byLanguage[language] ?? usual)[system]
  const working = order.filter(button => button === 'email' || works(button))
  const hidesEmail =
    isGuest && language !== Language.KO && order.indexOf('email') >= ON_SCREEN && working.length > 1
  const offered = hidesEmail ? working.filter(button => button !== 'email') : working
  return { main: offered.slice(0, ON_SCREEN), sheet: offered.slice(ON_SCREEN) }
}
