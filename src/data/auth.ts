import type { CustomToken, CustomTokenRequest } from '#/domain/cloud-functions'
import { getLineAuthEmail, parseSignInProvider, SignInProvider } from '#/domain/people/sign-in'
import { wait, withTimeout } from '#/domain/wait'
import {
  type AuthCredential,
  confirmSession,
  createUserWithEmailAndPassword,
  credentials,
  currentUser,
  linkWithCredential,
  type SignInResult,
  sendPasswordResetEmail,
  setLanguageCode,
  signInAnonymously,
  signInWithCredential,
  signInWithCustomToken,
  signInWithEmailAndPassword,
  signOut,
  updatePassword,
} from '#/platform/accounts'
import { reportError } from '#/platform/diagnostics'
import { database, waitForPendingWrites } from '#/platform/documents'
import type { KakaoProfile, LineProfile } from '#/platform/providers/logins'
import { reported } from './calls'
import { functions } from './functions'
import { leaveDevice } from './left-documents'

/** `linking`: whether an anonymous user was signed in when the sign-in began. */
export interface AuthLinkResult {
  userCredential: SignInResult
  linking: boolean
}

export interface CustomAuthTokenResult<Profile> extends Omit<CustomToken, 'uid'> {
  userUid: string
  profile: Profile
}

interface ProviderSignIn<Profile> {
  profile: Profile
  /** The provider's token, which proves the profile to the server. */
  accessToken: string
  /** The account of the profile in the store, if any. */
  userUid?: string | null
}

/** Anonymous users keep their account and its data. */
async function linkOrSignIn(method: string, credential: AuthCredential): Promise<AuthLinkResult> {
  const linking = currentUser() !== null
  const call = linking ? linkWithCredential(credential) : signInWithCredential(credential)
  return { userCredential: await reported(`AuthRepository.${method}`, call), linking }
}

const createCustomAuthToken = ({
  userUid,
  ...request
}: Omit<CustomTokenRequest, 'uid'> & { userUid?: string | null }): Promise<CustomToken> =>
  functions.createCustomAuthTokenV2({ ...request, uid: userUid ?? null })

async function requestToken<Profile>(
  { profile, ...proof }: ProviderSignIn<Profile>,
  person: Pick<CustomTokenRequest, 'provider' | 'email' | 'nickname'>,
): Promise<CustomAuthTokenResult<Profile>> {
  const { uid, ...token } = await createCustomAuthToken({ ...proof, ...person })
  return { ...token, userUid: uid, profile }
}

const LONGEST_DISCARD_STEP = 2_000
const DELETION_HEARD = 2_000

const requireUser = () => {
  const user = currentUser()
  if (!user) throw new Error('로그인 상태가 아닙니다.')
  return user
}

export const authRepository = {
  setLanguageCode,
  sendPasswordResetEmail,

  async signUp({ email, password }: { email: string; password: string }) {
    const linking = currentUser() !== null
    const { user } = await reported(
      'AuthRepository.createUserWithEmailAndPassword',
      linking
        ? linkWithCredential(credentials.email(email, password))
        : createUserWithEmailAndPassword(email, password),
    )
    return { userUid: user.uid, linking }
  },

  /** Returns the account's id. */
  async signIn({ email, password }: { email: string; password: string }): Promise<string> {
    const call = signInWithEmailAndPassword(email, password)
    return (await reported('AuthRepository.signInWithEmailAndPassword', call)).user.uid
  },

  signInAnonymously: () => reported('AuthRepository.signInAnonymously', signInAnonymously()),

  signInWithGoogle: (idToken: string) => linkOrSignIn('signInGoogle', credentials.google(idToken)),
  signInWithApple: (identityToken: string, nonce: string) =>
    linkOrSignIn('signInWithApple', credentials.apple(identityToken, nonce)),
  signInWithFacebook: (token: string, nonce?: string) =>
    linkOrSignIn('signInWithFacebook', credentials.facebook(token, nonce)),

  /** Signs in to the account of the token, without linking. */
  async signInWithCustomToken(token: string): Promise<AuthLinkResult> {
    const linking = currentUser() !== null
    const call = signInWithCustomToken(token)
    return { userCredential: await reported('AuthRepository.signInWithCustomToken', call), linking }
  },

  /** Never fails. */
  async signOut(): Promise<void> {
    const user = currentUser()
    if (!user) return
    await leaveDevice(user.uid, signOut).catch(error =>
      reportError(error, 'AuthRepository.signOut'),
    )
  },

  /**
   * Signs out of an account whose sign-up was not finished. The server deletes the account unless
   * it has a profile, so that the email address and provider can be used again. Never fails.
   */
  async abandonSignUp(): Promise<void> {
    if (!currentUser()) return
    try {
      // The profile may be among the unsent writes.
      await withTimeout(LONGEST_DISCARD_STEP, waitForPendingWrites(database))
      await withTimeout(LONGEST_DISCARD_STEP, functions.discardUnfinishedAccount())
    } catch (error) {
      reportError(error, 'AuthRepository.abandonSignUp')
    }
    await authRepository.signOut()
  },

  /** Waits first, so that the profile's listener can report a deleted account. */
  async confirmSession(): Promise<void> {
    await wait(DELETION_HEARD)
    await confirmSession()
  },

  getCurrentUserUid: (): string | null => currentUser()?.uid ?? null,
  isAnonymous: (): boolean => currentUser()?.isAnonymous ?? false,
  getCurrentUserEmail: (): string | null => currentUser()?.email ?? null,

  async updatePassword(password: string): Promise<void> {
    requireUser()
    await updatePassword(password)
  },

  /** Such as `password` or `google.com`; anonymous and custom-token accounts have none. */
  getAuthProvider: (): string | undefined => requireUser().providerData[0]?.providerId,

  async getSignInProvider(userUid: string): Promise<SignInProvider | null> {
    return parseSignInProvider(await functions.getSignInProviderId(userUid))
  },

  /** For people who had to complete their sign-up first. */
  createCustomAuthToken,

  /** Null for a Kakao account without an email address. */
  async getKakaoAuthToken(signIn: ProviderSignIn<KakaoProfile>) {
    const { email, nickname } = signIn.profile
    const provider = SignInProvider.kakao
    return email ? requestToken(signIn, { provider, email, nickname }) : null
  },

  getLineAuthToken(signIn: ProviderSignIn<LineProfile>) {
    const { userID, displayName } = signIn.profile
    const email = getLineAuthEmail(userID)
    return requestToken(signIn, { provider: SignInProvider.line, email, nickname: displayName })
  },
}
