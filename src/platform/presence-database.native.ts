/**
 * The native client has no presence database, so the browser's client runs here as well. It must
 * use the account that is signed in with the native client.
 */
import { getIdToken, onIdTokenChanged } from '@react-native-firebase/auth'
import { initializeApp } from 'firebase/app'
import { getDatabase } from 'firebase/database'
import { auth } from './accounts-client.native'
import { replaceCloudComponent } from './cloud-component'
import { settings } from './settings'

type TokenListener = (token: string | null) => void

const readToken = async () =>
  auth.currentUser && { accessToken: await getIdToken(auth.currentUser, false) }

const stops = new Map<TokenListener, () => void>()

const app = initializeApp({
  projectId: settings.projectId,
  apiKey: settings.apiKey,
  appId: settings.appId,
  databaseURL: settings.databaseUrl,
})
replaceCloudComponent(app, 'auth-internal', {
  getUid: () => auth.currentUser?.uid ?? null,
  getToken: readToken,
  addAuthTokenListener(listener: TokenListener) {
    const notify = async () => listener((await readToken())?.accessToken ?? null)
    stops.set(listener, onIdTokenChanged(auth, notify))
  },
  removeAuthTokenListener(listener: TokenListener) {
    stops.get(listener)?.()
    stops.delete(listener)
  },
})

export const presenceDatabase = getDatabase(app)
