import { isUnreachable } from '#/data/answers'
import { TimeoutError } from '#/domain/wait'
import { type TranslationKey, t } from '#/localization/translation'
import { AccountError } from '#/platform/accounts'

const codeOf = (error: unknown): string => (error instanceof AccountError ? error.code : '')

export const isDisabledAccount = (error: unknown): boolean => codeOf(error) === 'auth/user-disabled'

/** The address, or the login at a provider, belongs to another account. */
export const isTaken = (error: unknown): boolean =>
  [
    'auth/email-already-in-use',
    'auth/credential-already-in-use',
    'auth/account-exists-with-different-credential',
  ].includes(codeOf(error))

const commonTexts: Record<string, TranslationKey> = {
  'auth/network-request-failed': 'ASSETS_COMMON_USE_INTERNET_DISCONNECTED_TOAST_TEXT',
  'auth/too-many-requests': 'ASSETS_COMMON_TOO_OFTEN_TOAST_TEXT',
  'auth/requires-recent-login': 'ACCOUNT_RECENT_SIGN_IN_NEEDED',
}

/** A hosted project lets one network, such as a school's, make only so many accounts an hour. */
export const signUpTexts: Record<string, TranslationKey> = {
  'auth/too-many-requests': 'SIGN_IN_SCREEN_CROWDED_NETWORK',
  'auth/quota-exceeded': 'SIGN_IN_SCREEN_CROWDED_NETWORK',
}

/** In the person's language: the services' own texts are English. */
export function describeFailure(
  error: unknown,
  textsByCode: Record<string, TranslationKey> = {},
): string {
  const key = { ...commonTexts, ...textsByCode }[codeOf(error)]
  if (key) return t(key)
  if (error instanceof TimeoutError || isUnreachable(error))
    return t('ASSETS_COMMON_USE_INTERNET_DISCONNECTED_TOAST_TEXT')
  // What has no code was worded by a screen.
  const isWorded = error instanceof Error && !('code' in error)
  return isWorded ? error.message : t('SIGN_UP_SCREEN_ERROR_MESSAGE_FROM_SERVER')
}
