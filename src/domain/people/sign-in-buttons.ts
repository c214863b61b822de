import { Language } from '#/domain/language'

export type SignInButton = 'google' | 'apple' | 'facebook' | 'kakao' | 'line' | 'email'

/** The buttons on the sign-in screen, and those behind "other ways". */
interface Arrangement {
  main: SignInButton[]
  sheet: SignInButton[]
}

type BySystem = Record<'ios' | 'android', Arrangement>

const usual: BySystem = {
  ios: { main: ['google', 'apple', 'facebook'], sheet: ['email', 'line', 'kakao'] },
  android: { main: ['google', 'facebook', 'email'], sheet: ['apple', 'line', 'kakao'] },
}

const byLanguage: Partial<Record<Language, BySystem>> = {
  [Language.KO]: {
    ios: { main: ['kakao', 'apple', 'google'], sheet: ['email', 'facebook', 'line'] },
    android: { main: ['kakao', 'google', 'email'], sheet: ['facebook', 'apple', 'line'] },
  },
  [Language.JA]: {
    ios: { main: ['line', 'apple', 'google'], sheet: ['email', 'facebook', 'kakao'] },
    android: { main: ['line', 'google', 'email'], sheet: ['facebook', 'apple', 'kakao'] },
  },
}

/** Only in Korean does the sheet offer a guest to sign up by e-mail. */
export function arrangeSignInButtons(
  language: Language,
  system: keyof BySystem,
  isGuest: boolean,
): Arrangement {
  const { main, sheet } = (byLanguage[language] ?? usual)[system]
  const hidesEmail = isGuest && language !== Language.KO
  return { main, sheet: hidesEmail ? sheet.filter(button => button !== 'email') : sheet }
}
