/** Google, Apple and Facebook, whose tokens the account service verifies itself. */
import { core } from '#/data/core'
import { SignInProvider } from '#/domain/people/sign-in'
import {
  createProfile,
  enterAgain,
  enterAsNewcomer,
  findProfile,
  finishLinking,
  finishSignUp,
  getCountry,
  identifySignUp,
  trackSignUp,
} from '#/features/account/entering'
import { providerNameById } from '#/features/account/provider-names'
import { t } from '#/localization/translation'
import { AccountError } from '#/platform/accounts'
import { device } from '#/platform/device'
import type { Logins } from '#/platform/providers/logins'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import { AlreadySignedUp, type Attempt } from './attempt'

/**
 * The account service would let Google and Apple take over an existing account with the same email
 * address, and remove its password.
 */
async function refuseTakenAddress(email: string, ownId: string): Promise<void> {
  const { user } = await core.functions.getUserByEmail(email)
  if (!user) return
  if (user.disabled) throw new AccountError('auth/user-disabled', '')
  const providerIds = user.providerData.map(({ providerId }) => providerId)
  const isGuest = core.auth.getCurrentUserUid() !== null
  const isOwn = providerIds.includes(ownId)
  if (isOwn && !isGuest) return
  const provider = providerNameById(isOwn ? ownId : providerIds[0])
  throw new AlreadySignedUp(
    provider && t('SIGN_IN_WITH_GOOGLE_SCREEN_ALREADY_SIGNED_UP', { provider }),
  )
}

export async function signInWithGoogle(login: Logins['google'], { store, from }: Attempt) {
  const method = SignInProvider.google
  await refuseTakenAddress(login.email, 'google.com')
  const { userCredential, linking } = await core.auth.signInWithGoogle(login.idToken)
  const { user, additionalUserInfo } = userCredential
  const userUid = user.uid
  // A linked account keeps its old `displayName`, so the provider's name comes first.
  const nickname = additionalUserInfo?.profile?.name || user.displayName || undefined
  const email = user.email ?? login.email
  if (linking) return finishLinking({ userUid, nickname, email }, { method, from })

  const profile = await findProfile(userUid)
  if (profile) return enterAgain(store, profile, method)
  await finishSignUp(store, method, { userUid, email, nickname })
}

export async function signInWithApple(login: Logins['apple'], { store, from }: Attempt) {
  const method = SignInProvider.apple
  if (login.email) await refuseTakenAddress(login.email, 'apple.com')
  const result = await core.auth.signInWithApple(login.identityToken, login.nonce)
  const { uid: userUid, email } = result.userCredential.user
  if (result.linking) return finishLinking({ userUid }, { method, from })

  const profile = await findProfile(userUid)
  if (profile) return enterAgain(store, profile, method)
  await enterAsNewcomer(store, await createProfile(store, { userUid, email: email ?? '' }), method)
  if (device.system === 'ios') identifySignUp(store, method)
  trackSignUp(store, method)
}

export async function signInWithFacebook(login: Logins['facebook'], { store, from }: Attempt) {
  const method = SignInProvider.facebook
  const { userCredential, linking } = await core.auth.signInWithFacebook(login.token, login.nonce)
  const { user, additionalUserInfo } = userCredential
  const userUid = user.uid
  const email = additionalUserInfo?.profile?.email ?? user.email ?? ''
  const nickname = additionalUserInfo?.profile?.name || user.displayName || undefined
  const profileImage = user.photoURL ?? ''
  const mobile = user.phoneNumber ?? undefined
  if (linking) {
    // A guest keeps their picture if Facebook has none.
    const changes = { userUid, email, nickname, mobile, profileImage: profileImage || undefined }
    return finishLinking(changes, { method, from })
  }

  const profile = await findProfile(userUid)
  if (profile) return enterAgain(store, profile, method)
  if (getCountry() === 'KR') {
    const known = { email, nickname: nickname ?? '', profileImage, mobile }
    return navigateTo(RouteName.SignUpAddingInfo, { uid: userUid, provider: method, ...known })
  }
  await enterAsNewcomer(store, await createProfile(store, { userUid, email, nickname }), method)
  identifySignUp(store, method)
}
