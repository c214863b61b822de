/** The native counterpart of `accounts-client.ts`. Keep the two lists of exports equal. */
import { connectAuthEmulator, getAuth, setLanguageCode } from '@react-native-firebase/auth'
import { cloudApp } from './cloud-app.native'
import { settings } from './settings'

export type { AuthCredential, User, UserCredential } from '@react-native-firebase/auth'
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
} from '@react-native-firebase/auth'

export const auth = getAuth(cloudApp)

if (settings.localCloud) {
  const { host, services } = settings.localCloud
  connectAuthEmulator(auth, `http://${host}:${services}`)
}

export const setMailLanguage = (code: string): Promise<void> => setLanguageCode(auth, code)
