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

/** The screen's own text for the failure's code, else the service's. */
export function describeFailure(
  error: unknown,
  textsByCode: Record<string, TranslationKey> = {},
): string {
  const key = textsByCode[codeOf(error)]
  if (key) return t(key)
  if (error instanceof TimeoutError) return t('ASSETS_COMMON_USE_INTERNET_DISCONNECTED_TOAST_TEXT')
  return error instanceof Error ? error.message : String(error)
}
