import { isDisabledAccount, isTaken } from '#/features/account/failures'
import { t } from '#/localization/translation'
import type { AppStore } from '#/store/create-store'

/** What a provider's sign-in knows besides the provider's own answer. */
export interface Attempt {
  store: AppStore
  /** The account of the guest who is signing up. */
  guestUid: string | null
  /** Where the sign-in screen was opened from, for analytics. */
  from?: string
}

/** Its message is the rich text that says which way the person has signed up before. */
export class AlreadySignedUp extends Error {}

export function describeProviderFailure(error: unknown, takenText: string): string {
  if (error instanceof AlreadySignedUp) return error.message || takenText
  if (isTaken(error)) return takenText
  if (isDisabledAccount(error)) return t('STRINGS_STRINGS_SIGN_IN_ERROR_MESSAGE_DISABLED')
  return t('SIGN_UP_SCREEN_ERROR_MESSAGE_FROM_SERVER')
}
