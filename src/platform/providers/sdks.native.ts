/**
 * The providers' SDKs. Each is imported on first use, and only if it has a key: a build without the
 * key does not contain the SDK's native part (react-native.config.js).
 */
import { Platform } from 'react-native'
import { decodeBase64Url } from '#/platform/base64-url'
import { settings } from '#/platform/settings'
import { sha256 } from '#/platform/sha256'
import { uuid } from '#/platform/uuid'
import type { LineProfile, Provider, Providers } from './logins'

const { keys, projectId } = settings

/** Apple, Kakao and LINE report a cancellation as an error. */
function nullOnCancel(error: { code?: string; message?: string }): null {
  const APPLE_CANCELLED = '1001'
  if (error.code === APPLE_CANCELLED || /cancel/i.test(`${error.code} ${error.message}`))
    return null
  throw error
}

async function loadGoogle() {
  const { GoogleSignin } = await import('@react-native-google-signin/google-signin')
  GoogleSignin.configure({
    webClientId: keys.google,
    iosClientId: keys.googleIos,
    offlineAccess: true,
  })
  return GoogleSignin
}

const google: Provider<'google'> = {
  async logIn() {
    const sdk = await loadGoogle()
    await sdk.hasPlayServices()
    // Android would reuse the last account without asking, even if it was just rejected.
    await sdk.signOut()
    const { data } = await sdk.signIn()
    return data?.idToken ? { idToken: data.idToken, email: data.user.email } : null
  },
  logOut: async () => (await loadGoogle()).signOut(),
}

async function askApple(): Promise<{ identityToken?: string | null; nonce?: string }> {
  const { appleAuth, appleAuthAndroid } = await import(
    '@invertase/react-native-apple-authentication'
  )
  if (Platform.OS === 'ios')
    return appleAuth.performRequest({
      requestedOperation: appleAuth.Operation.LOGIN,
      requestedScopes: [appleAuth.Scope.FULL_NAME, appleAuth.Scope.EMAIL],
    })
  appleAuthAndroid.configure({
    clientId: keys.apple ?? '',
    redirectUri: `https://${projectId}.firebaseapp.com/__/auth/handler`,
    scope: appleAuthAndroid.Scope.ALL,
    responseType: appleAuthAndroid.ResponseType.ALL,
  })
  const { id_token, nonce } = await appleAuthAndroid.signIn()
  return { identityToken: id_token, nonce }
}

/** Apple's answer has the email address only at the first login, but the token always has it. */
const readEmail = (identityToken: string): string | undefined =>
  JSON.parse(decodeBase64Url(identityToken.split('.')[1]!)).email

const apple: Provider<'apple'> = {
  async logIn() {
    const { identityToken, nonce } = (await askApple().catch(nullOnCancel)) ?? {}
    if (!identityToken || !nonce) return null
    return { identityToken, nonce, email: readEmail(identityToken) }
  },
  // Apple keeps no session for the app.
  logOut: async () => {},
}

async function loadFacebook() {
  const sdk = await import('react-native-fbsdk-next')
  sdk.Settings.initializeSDK()
  return sdk
}

const facebook: Provider<'facebook'> = {
  async logIn() {
    const { AccessToken, AuthenticationToken, LoginManager } = await loadFacebook()
    const permissions = ['public_profile', 'email']
    if (Platform.OS === 'android') {
      if ((await LoginManager.logInWithPermissions(permissions)).isCancelled) return null
      const token = (await AccessToken.getCurrentAccessToken())?.accessToken
      return token ? { token } : null
    }
    const nonce = uuid()
    const login = LoginManager.logInWithPermissions(permissions, 'limited', await sha256(nonce))
    if ((await login).isCancelled) return null
    const token = (await AuthenticationToken.getAuthenticationTokenIOS())?.authenticationToken
    return token ? { token, nonce } : null
  },
  logOut: async () => (await loadFacebook()).LoginManager.logOut(),
}

async function loadKakao() {
  const { initializeKakaoSDK } = await import('@react-native-kakao/core')
  await initializeKakaoSDK(keys.kakao ?? '')
  return import('@react-native-kakao/user')
}

const kakao: Provider<'kakao'> = {
  async logIn() {
    const sdk = await loadKakao()
    const token = await sdk.login().catch(nullOnCancel)
    if (!token) return null
    const person = await sdk.me()
    // The package's spelling differs between systems.
    const gender = person.gender?.toUpperCase() ?? null
    return { accessToken: token.accessToken, profile: { ...person, gender } }
  },
  logOut: async () => (await loadKakao()).logout(),
}

let lineSetup: Promise<void> | undefined

async function loadLine() {
  const { default: sdk } = await import('@xmartlabs/react-native-line')
  // A second setup is an error on iOS.
  lineSetup ??= sdk.setup({ channelId: keys.line ?? '' })
  await lineSetup
  return sdk
}

async function readLineProfile(): Promise<LineProfile> {
  const { userId, displayName, pictureUrl } = await (await loadLine()).getProfile()
  return { userID: userId, displayName, pictureURL: pictureUrl }
}

const line: Provider<'line'> = {
  async logIn() {
    const login = await (await loadLine()).login({}).catch(nullOnCancel)
    return login && { accessToken: login.accessToken.accessToken, profile: await readLineProfile() }
  },
  logOut: async () => (await loadLine()).logout(),
}

export const sdks: Partial<Providers> = {
  ...(keys.google && { google }),
  ...(keys.apple && { apple }),
  ...(keys.facebook && { facebook }),
  ...(keys.kakao && { kakao }),
  ...(keys.line && { line }),
}

/** The link of the Facebook ad that led to the installation. Facebook reports it only once. */
export const fetchDeferredAppLink = async (): Promise<string | null> =>
  keys.facebook ? (await loadFacebook()).AppLink.fetchDeferredAppLink().catch(() => null) : null

/** The profile of the current LINE session, if there is one. */
export const getLineProfile = async (): Promise<LineProfile | null> =>
  keys.line ? readLineProfile().catch(() => null) : null
