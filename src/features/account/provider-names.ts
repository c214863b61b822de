/** Names sign-in methods within a sentence, such as "with Apple". */
import { parseSignInProvider, SignInProvider } from '#/domain/people/sign-in'
import { type TranslationKey, t } from '#/localization/translation'

const keysByProvider: Partial<Record<SignInProvider, TranslationKey>> = {
  [SignInProvider.apple]: 'SIGN_UP_SCREEN_PROVIDER_APPLE',
  [SignInProvider.email]: 'SIGN_UP_SCREEN_PROVIDER_EMAIL',
  [SignInProvider.facebook]: 'SIGN_UP_SCREEN_PROVIDER_FACEBOOK',
  [SignInProvider.google]: 'SIGN_UP_SCREEN_PROVIDER_GOOGLE',
  [SignInProvider.kakao]: 'SIGN_UP_SCREEN_PROVIDER_KAKAO',
  [SignInProvider.line]: 'SIGN_UP_SCREEN_PROVIDER_LINE',
}

export function providerName(provider: SignInProvider | null): string | undefined {
  const key = provider && keysByProvider[provider]
  return key ? t(key) : undefined
}

/** Takes a provider id from the account service, such as `password` or `apple.com`. */
export const providerNameById = (providerId = ''): string | undefined =>
  providerName(parseSignInProvider(providerId))
