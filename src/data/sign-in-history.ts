/** How people have signed in on this phone, so that the sign-in screen can say it. Not who they are. */
import { safeParseJSON } from '#/domain/json'
import { SignInProvider } from '#/domain/people/sign-in'
import { kvStorage } from '#/platform/storage'

export const SIGN_IN_HISTORY_KEY = 'signInProviders'

/** Newest first, each once. */
const read = () => safeParseJSON<SignInProvider[]>(kvStorage.getString(SIGN_IN_HISTORY_KEY)) ?? []

const save = (providers: SignInProvider[]): void =>
  kvStorage.set(SIGN_IN_HISTORY_KEY, JSON.stringify(providers))

export const signInHistory = {
  /** Who has ever come through Kakao is taken to do so again. */
  guess(): SignInProvider | undefined {
    const providers = read()
    return providers.includes(SignInProvider.kakao) ? SignInProvider.kakao : providers[0]
  },

  add: (provider: SignInProvider): void =>
    save([provider, ...read().filter(other => other !== provider)]),

  /** For an account that is deleted. */
  removeLast: (): void => save(read().slice(1)),
}
