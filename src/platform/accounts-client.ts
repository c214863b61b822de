/**
 * The account client for browsers and Node. The app uses it through `accounts.ts`.
 * `accounts-client.native.ts` exports the same names: keep the two lists equal.
 */
import {
  browserLocalPersistence,
  connectAuthEmulator,
  debugErrorMap,
  indexedDBLocalPersistence,
  initializeAuth,
} from 'firebase/auth'
import { cloudApp } from './cloud-app'
import { settings } from './settings'

export type { AuthCredential, User, UserCredential } from 'firebase/auth'
export {
  createUserWithEmailAndPassword,
  EmailAuthProvider,
  FacebookAuthProvider,
  GoogleAuthProvider,
  getAdditionalUserInfo,
  getIdTokenResult,
  linkWithCredential,
  OAuthProvider,
  onAuthStateChanged,
  onIdTokenChanged,
  reauthenticateWithCredential,
  reload,
  sendPasswordResetEmail,
  signInAnonymously,
  signInWithCredential,
  signInWithCustomToken,
  signInWithEmailAndPassword,
  signOut,
  unlink,
  updatePassword,
} from 'firebase/auth'

const inBrowser = typeof window !== 'undefined'

export const auth = initializeAuth(cloudApp, {
  errorMap: debugErrorMap,
  persistence: inBrowser ? [indexedDBLocalPersistence, browserLocalPersistence] : undefined,
})

if (settings.localCloud) {
  const { host, services } = settings.localCloud
  connectAuthEmulator(auth, `http://${host}:${services}`, { disableWarnings: true })
}

/** The language of the account service's emails. */
export async function setMailLanguage(code: string): Promise<void> {
  auth.languageCode = code
}
