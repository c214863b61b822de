import { core } from '#/data/core'
import { SignInProvider } from '#/domain/people/sign-in'
import type { UserProfile } from '#/domain/people/user-profile'
import { t } from '#/localization/translation'
import { ready } from '#/platform/accounts'
import { notify } from '#/services/modality'
import type { AppStore } from '#/store/create-store'
import {
  createProfile,
  enterAsNewcomer,
  findProfile,
  identifySignUp,
  prepareSignIn,
  trackSignUp,
} from './entering'
import { describeFailure, signUpTexts } from './failures'

async function findOrCreateGuest(store: AppStore): Promise<UserProfile> {
  await ready()
  // An earlier attempt may have created the account and even the profile.
  const earlierUid = core.auth.isAnonymous() ? core.auth.getCurrentUserUid() : null
  const earlier = earlierUid && (await findProfile(earlierUid))
  if (earlier) return earlier
  if (!earlierUid) await prepareSignIn(store)
  return createProfile(store, {
    userUid: earlierUid ?? (await core.auth.signInAnonymously()).user.uid,
    nickname: t('SIGN_IN_SCREEN_PEER_NICKNAME'),
    isAnonymous: true,
  })
}

/** `method` tells analytics on which screen the guest started. */
export async function startAsGuest(store: AppStore, method: 'intro' | 'anonymous'): Promise<void> {
  await enterAsNewcomer(store, await findOrCreateGuest(store), SignInProvider.anonymous)
  identifySignUp(store, SignInProvider.anonymous)
  trackSignUp(store, SignInProvider.anonymous, method)
}

export const tellGuestFailure = (error: unknown): void =>
  notify({
    icon: 'PelkoWarnIcon',
    text: describeFailure(error, signUpTexts),
    delay: 4_000,
  })
