/** The providers that were used on this device, for the sign-in screen. Accounts are not stored. */
import { safeParseJSON } from '#/domain/json'
import { SignInProvider } from '#/domain/people/sign-in'
import { kvStorage } from '#/platform/storage'

export const SIGN_IN_HISTORY_KEY = 'signInProviders'

/** Newest first, without repeats. */
const read = () => safeParseJSON<SignInProvider[]>(kvStorage.getString(SIGN_IN_HISTORY_KEY)) ?? []

const save = (providers: SignInProvider[]): void =>
  kvStorage.set(SIGN_IN_HISTORY_KEY, JSON.stringify(providers))

export const signInHistory = {
  /** Prefers Kakao if it was ever used. */
  guess(): SignInProvider | undefined {
    const providers = read()
    return providers.includes(SignInProvider.kakao) ? SignInProvider.kakao : providers[0]
  },

  add: (provider: SignInProvider): void =>
    save([provider, ...read().filter(other => other !== provider)]),

  /** For deleted accounts. */
  removeLast: (): void => save(read().slice(1)),
}
