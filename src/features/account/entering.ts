/**
 * Steps that all sign-in methods share. Each method ends with a profile in the store, and the root
 * navigator then leaves the sign-in screens.
 */
import { getDefaultStore } from 'jotai'
import { core } from '#/data/core'
import type { ProfileChanges } from '#/data/profile-edits'
import { isNotFound } from '#/data/profiles'
import { signInHistory } from '#/data/sign-in-history'
import type { CreateUserProfileParams } from '#/data/users'
import { fitNickname } from '#/domain/people/profile-form'
import type { SignInProvider } from '#/domain/people/sign-in'
import type { UserProfile } from '#/domain/people/user-profile'
import { waitAtMost } from '#/domain/wait'
import { countryAtom, languageAtom } from '#/localization/atoms'
import { ready } from '#/platform/accounts'
import { inBackground } from '#/platform/background'
import { uuid } from '#/platform/uuid'
import { identifyUserProperty, trackEvent } from '#/services/analytics'
import { formatBoolean } from '#/services/analytics-format'
import { EventNames, UserProperty } from '#/services/analytics-names'
import { initializeAmplitudeUser } from '#/services/analytics-user'
import type { AppStore } from '#/store/create-store'
import { userProfileFetched } from '#/store/slices/user'

/** After this time a write counts as done, because the cloud's client keeps retrying it. */
export const LONGEST_WRITE = 3_000

export const getCountry = () => getDefaultStore().get(countryAtom)

export async function findProfile(userUid: string): Promise<UserProfile | null> {
  try {
    return await core.user.getById(userUid)
  } catch (error) {
    if (isNotFound(error)) return null
    throw error
  }
}

/**
 * Call before every sign-in except by password. Returns the guest's id, if any. Signing in links to
 * the current account, so an account without a profile from a failed attempt is removed first.
 */
export async function prepareSignIn(store: AppStore): Promise<string | null> {
  await ready()
  const { profile } = store.getState().user
  if (!profile) await core.auth.abandonSignUp()
  return profile?.userUid ?? null
}

/** An attempt continues after its timeout, and can end after somebody else has signed in. */
function enter(store: AppStore, profile: UserProfile, provider: SignInProvider): void {
  if (profile.userUid !== core.auth.getCurrentUserUid())
    throw new Error('Another account has signed in meanwhile.')
  signInHistory.add(provider)
  store.dispatch(userProfileFetched(profile))
}

export function enterAgain(store: AppStore, profile: UserProfile, method: SignInProvider): void {
  enter(store, profile, method)
  trackEvent({ eventName: EventNames.complete_login, data: { method } })
  const { userUid, isAnonymous } = profile
  // An earlier attempt linked this guest account but did not finish.
  if (isAnonymous) {
    const email = core.auth.getCurrentUserEmail() ?? ''
    inBackground(finishLinking({ userUid, email }, { method }))
  }
}

export async function enterAsNewcomer(
  store: AppStore,
  profile: UserProfile,
  provider: SignInProvider,
): Promise<void> {
  enter(store, profile, provider)
  await initializeAmplitudeUser(profile).catch(() => {})
}

export type NewProfile = Pick<CreateUserProfileParams, 'userUid'> & Partial<CreateUserProfileParams>

/** Credits the inviter, whichever sign-up method was used. */
export const createProfile = (store: AppStore, details: NewProfile): Promise<UserProfile> =>
  core.user.create({
    email: '',
    mobile: '',
    language: getDefaultStore().get(languageAtom),
    country: getCountry(),
    smsEnabled: false,
    emailEnabled: false,
    appPushEnabled: false,
    dynamicLinkInviterInfo: store.getState().user.inviterInfo,
    ...details,
    nickname: fitNickname(details.nickname ?? '') || uuid().slice(0, 6),
  })

export function identifySignUp(store: AppStore, provider: SignInProvider): void {
  const inviter = store.getState().user.inviterInfo
  identifyUserProperty({
    set: {
      [UserProperty.sign_up_provider]: provider,
      [UserProperty.inviter]: inviter.userUid || 'none',
    },
  })
}

export function trackSignUp(
  store: AppStore,
  provider: SignInProvider,
  method: string = provider,
): void {
  const inviter = store.getState().user.inviterInfo
  trackEvent({
    eventName: EventNames.press_sign_up_complete,
    data: {
      success: 'O',
      SignInProvider: provider,
      method,
      isInvited: formatBoolean(inviter.userUid !== ''),
      invitedVia: inviter.via,
      inviterUid: inviter.userUid,
    },
  })
}

/** Creates the profile of a new account and reports the sign-up to analytics. */
export async function finishSignUp(
  store: AppStore,
  provider: SignInProvider,
  details: NewProfile,
): Promise<void> {
  await enterAsNewcomer(store, await createProfile(store, details), provider)
  identifySignUp(store, provider)
  trackSignUp(store, provider)
}

/** Call after the sign-in. An account without a profile is new, or its sign-up was interrupted. */
export async function enterOrSignUp(
  store: AppStore,
  method: SignInProvider,
  details: NewProfile,
): Promise<void> {
  const profile = await findProfile(details.userUid)
  if (profile) enterAgain(store, profile, method)
  else await finishSignUp(store, method, details)
}

/** Call after a guest's account was linked. The profile's listener updates the store. */
export async function finishLinking(
  changes: ProfileChanges,
  event: { method: SignInProvider; from?: string },
): Promise<void> {
  signInHistory.add(event.method)
  const nickname = fitNickname(changes.nickname ?? '') || undefined
  const linked = { ...changes, nickname, isAnonymous: false }
  await waitAtMost(LONGEST_WRITE, core.user.updatePartial(linked))
  identifyUserProperty({ set: { [UserProperty.anonymous]: formatBoolean(false) } })
  trackEvent({ eventName: EventNames.link_with_credential, data: event })
}
