/**
 * Keeps the store's profile in sync with the signed-in account. A session ends only if the account
 * client says so or the profile was deleted, never because of a network failure.
 */
import { core } from '#/data/core'
import { dropEndedSession } from '#/data/left-documents'
import { isNotFound } from '#/data/profiles'
import { shouldUpdateUser } from '#/domain/people/profile-changes'
import type { UserProfile } from '#/domain/people/user-profile'
import { waitAtMost } from '#/domain/wait'
import { t } from '#/localization/translation'
import { onAuthStateChanged, ready } from '#/platform/accounts'
import { onAppForeground } from '#/platform/app-state'
import { inBackground } from '#/platform/background'
import { reportOnce } from '#/platform/diagnostics'
import { forgetLeftDocuments } from '#/platform/documents'
import { onNetworkChange } from '#/platform/network'
import { signOutFromUserAnalytics } from '#/services/analytics-user'
import { notify } from '#/services/modality'
import { refreshAppWidgets } from '#/services/widget-refresh'
import type { AppStore } from '#/store/create-store'
import { userProfileCleared, userProfileFetched } from '#/store/slices/user'

const LONGEST_DROPPING = 3_000

export async function endSession(store: AppStore): Promise<void> {
  await core.auth.signOut()
  signOutFromUserAnalytics()
  store.dispatch(userProfileCleared())
}

/** Accepts changes of the current profile. They can arrive after the person has signed out. */
export function acceptProfile(store: AppStore, profile: UserProfile): void {
  const held = store.getState().user.profile
  if (held?.userUid === profile.userUid && shouldUpdateUser(profile, held))
    store.dispatch(userProfileFetched(profile))
}

/** Stops reminders for people who have signed out, perhaps offline. */
async function dropLeftAddress(): Promise<void> {
  await ready()
  if (core.auth.getCurrentUserUid()) return
  await core.pushToken.dropAddress().catch(error => reportOnce(error, 'dropLeftAddress'))
}

/**
 * Calls `settle(true)` once it is known who uses the app, and `settle(false)` if the stored profile
 * turns out to be another account's.
 */
export function followSession(store: AppStore, settle: (isKnown: boolean) => void): () => void {
  const heldUid = () => store.getState().user.profile?.userUid
  let isFirstWord = true
  let awaitsProfile = false

  async function loadProfile(userUid: string): Promise<void> {
    try {
      const profile = await core.user.getById(userUid)
      // The person may have signed out meanwhile.
      if (core.auth.getCurrentUserUid() !== userUid) return
      store.dispatch(userProfileFetched(profile))
      awaitsProfile = false
    } catch (error) {
      if (isNotFound(error)) {
        // With a profile in the store, the account was deleted. Otherwise its sign-up was
        // interrupted.
        if (!heldUid()) await core.auth.abandonSignUp()
        await endSession(store)
      } else awaitsProfile = !heldUid()
    }
  }

  const stopAccount = onAuthStateChanged(async user => {
    refreshAppWidgets()
    const isLaunch = isFirstWord
    isFirstWord = false
    if (!user) {
      const formerUid = heldUid()
      await endSession(store)
      // Only now, because the screens of a signed-in person need the documents' client.
      if (!formerUid) inBackground(forgetLeftDocuments(), 'forgetLeftDocuments')
      const hasLeft =
        !formerUid || (await waitAtMost(LONGEST_DROPPING, dropEndedSession(formerUid)))
      if (!hasLeft)
        notify({ icon: 'PelkoWarnIcon', text: t('SIGN_IN_SCREEN_SESSION_ENDED'), delay: 8_000 })
    } else if (isLaunch) {
      if (heldUid() && heldUid() !== user.uid) {
        settle(false)
        store.dispatch(userProfileCleared())
      }
      await loadProfile(user.uid)
    }
    settle(true)
    void dropLeftAddress()
  })
  const stopNetwork = onNetworkChange(isOnline => isOnline && void dropLeftAddress())

  const stopForeground = onAppForeground(async inFront => {
    const userUid = core.auth.getCurrentUserUid()
    if (!inFront || !userUid) return
    if (awaitsProfile && !heldUid()) void loadProfile(userUid)
    await core.auth.confirmSession()
  })

  return () => {
    stopAccount()
    stopNetwork()
    stopForeground()
  }
}
