/**
 * The current user and all ways to sign in. Errors have the form `[auth/code] TEXT`, with the same
 * texts on every platform, because screens check for them.
 */
import type { AuthCredential, User, UserCredential } from './accounts-client'
import * as client from './accounts-client'
import { reportError } from './diagnostics'

export type { AuthCredential, User }

export interface SignInResult {
  user: User
  additionalUserInfo: { profile: { email?: string; name?: string } | null } | null
}

/** Texts that are missing in the clients or differ between platforms. */
const errorTexts: Record<string, string> = {
  'auth/missing-email': 'An email address must be provided.',
  'auth/invalid-email': 'The email address is badly formatted.',
  'auth/invalid-credential': 'The password is invalid or the user does not have a password.',
  'auth/no-current-user': 'No user currently signed in.',
  'auth/too-many-requests':
    'Access to this account has been temporarily disabled due to many failed login attempts. You can immediately restore it by resetting your password or you can try again later.',
}

export class AccountError extends Error {
  constructor(
    readonly code: string,
    text: string,
  ) {
    super(`[${code}] ${errorTexts[code] ?? text}`)
  }
}

function describe(cause: unknown): unknown {
  if (!(cause instanceof Error) || !('code' in cause) || typeof cause.code !== 'string')
    return cause
  // Browser: "Firebase: TEXT (auth/code)."; phones: "[auth/code] TEXT".
  const text = cause.message
    .replace(/^Firebase: /, '')
    .replace(/^\[.*?\] /, '')
    .replace(/ \(auth\/[^)]*\)\.$/, '')
  return new AccountError(cause.code, text)
}

async function described<T>(call: Promise<T>): Promise<T> {
  try {
    return await call
  } catch (error) {
    throw describe(error)
  }
}

async function signedIn(call: Promise<UserCredential>): Promise<SignInResult> {
  const credential = await described(call)
  const info = client.getAdditionalUserInfo(credential)
  return {
    user: credential.user,
    additionalUserInfo: info && { profile: info.profile ?? null },
  }
}

function requireUser(): User {
  const user = client.auth.currentUser
  if (!user) throw new AccountError('auth/no-current-user', '')
  return user
}

/** Also null while the client is still reading the stored session: see `ready`. */
export const currentUser = (): User | null => client.auth.currentUser

/** Calls back once the stored session has been read, then at every sign-in and sign-out. */
export const onAuthStateChanged = (listener: (user: User | null) => void): (() => void) =>
  client.onAuthStateChanged(client.auth, listener)

/** Also called whenever the session's token is renewed, about once an hour. */
export const onSessionChanged = (listener: () => void): (() => void) =>
  client.onIdTokenChanged(client.auth, listener)

let firstWord: Promise<void> | undefined

/** Resolves when it is known whether anybody is signed in. Await this before `currentUser`. */
export function ready(): Promise<void> {
  firstWord ??= new Promise(resolve => {
    const stop = onAuthStateChanged(() => {
      resolve()
      queueMicrotask(() => stop())
    })
  })
  return firstWord
}

export const credentials = {
  email: (email: string, password: string): AuthCredential =>
    client.EmailAuthProvider.credential(email, password),
  google: (idToken: string): AuthCredential => client.GoogleAuthProvider.credential(idToken),
  apple: (idToken: string, rawNonce: string): AuthCredential =>
    new client.OAuthProvider('apple.com').credential({ idToken, rawNonce }),
  /** With a nonce, `token` is the identity token of Facebook's limited login. */
  facebook: (token: string, rawNonce?: string): AuthCredential =>
    rawNonce
      ? new client.OAuthProvider('facebook.com').credential({ idToken: token, rawNonce })
      : client.FacebookAuthProvider.credential(token),
}

export const createUserWithEmailAndPassword = (email: string, password: string) =>
  signedIn(client.createUserWithEmailAndPassword(client.auth, email, password))

export const signInAnonymously = () => signedIn(client.signInAnonymously(client.auth))

export const signInWithEmailAndPassword = (email: string, password: string) =>
  signedIn(client.signInWithEmailAndPassword(client.auth, email, password))

export const signInWithCredential = (credential: AuthCredential) =>
  signedIn(client.signInWithCredential(client.auth, credential))

export const signInWithCustomToken = (token: string) =>
  signedIn(client.signInWithCustomToken(client.auth, token))

/** A new password ends all older sessions, so this one has to be started again. */
const signInAgain = (user: User, credential: AuthCredential): Promise<SignInResult> =>
  signedIn(client.reauthenticateWithCredential(user, credential))

const beginsAnew = (user: User, credential: AuthCredential): Promise<boolean> =>
  signInAgain(user, credential).then(
    () => true,
    () => false,
  )

/** True if a password change got no response. If it was stored anyway, this session has ended. */
let isUnheard = false

async function listenFor<Answer>(call: Promise<Answer>): Promise<Answer> {
  isUnheard = true
  let code = ''
  try {
    return await call
  } catch (error) {
    if (error instanceof AccountError) code = error.code
    throw error
  } finally {
    isUnheard = code === 'auth/network-request-failed'
  }
}

/** On phones, only a new user object has the new data. The client never updates an old one. */
async function reload(user: User): Promise<User> {
  await client.reload(user)
  return requireUser()
}

/** Adds a way to sign in to the current (anonymous) account, which keeps its id and data. */
export async function linkWithCredential(credential: AuthCredential): Promise<SignInResult> {
  let user = requireUser()
  // If the password was linked after all, this session has ended, and must be started again first.
  if (isUnheard && (await beginsAnew(user, credential))) user = await reload(user)
  // If an interrupted attempt has already linked it, make sure that the credential is the same.
  const isLinked = user.providerData.some(({ providerId }) => providerId === credential.providerId)
  const linked = isLinked
    ? null
    : await listenFor(signedIn(client.linkWithCredential(user, credential)))
  return linked && credential.providerId !== 'password' ? linked : signInAgain(user, credential)
}

/**
 * Somebody else who had access may have linked a sign-in of their own. Only providers with the
 * account's own email address stay linked, as after a password reset by email.
 */
async function unlinkOthers(): Promise<void> {
  const user = await reload(requireUser())
  for (const { providerId, email } of user.providerData)
    if (email !== user.email) await client.unlink(user, providerId)
}

export async function updatePassword(password: string): Promise<void> {
  const user = requireUser()
  const credential = credentials.email(user.email ?? '', password)
  const isStored = isUnheard && (await beginsAnew(user, credential))
  if (!isStored) await listenFor(described(client.updatePassword(user, password)))
  isUnheard = false
  if (!user.email) return
  // The password has been changed, even if this fails.
  if (!isStored)
    await signInAgain(user, credential).catch(error => reportError(error, 'updatePassword'))
  await described(unlinkOthers())
}

/** Ends this session if a password change has revoked it. The client may only notice in an hour. */
export async function confirmSession(): Promise<void> {
  const user = currentUser()
  if (!user) return
  await described(client.reload(user)).catch(error => {
    if (error instanceof AccountError && error.code === 'auth/user-token-expired') return signOut()
  })
}

/** In seconds since 1970, as in the cloud's rules. */
export async function getSessionStart(): Promise<number> {
  const { authTime } = await described(client.getIdTokenResult(requireUser()))
  return Date.parse(authTime) / 1000
}

export async function sendPasswordResetEmail(email: string): Promise<void> {
  // For a malformed address, the service would only answer "no such user".
  if (!email) throw new AccountError('auth/missing-email', '')
  if (!/^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(email)) throw new AccountError('auth/invalid-email', '')
  await described(client.sendPasswordResetEmail(client.auth, email))
}

export const setLanguageCode = client.setMailLanguage

export const signOut = (): Promise<void> => described(client.signOut(client.auth))
