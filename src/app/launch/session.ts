/**
 * Brings the store's profile in line with the account that is signed in. Only the account client's
 * own word ends a session, or a profile that is gone: never a network that failed.
 */
import { core } from '#/data/core'
import { noteEndedSession } from '#/data/left-documents'
import { isNotFound } from '#/data/profiles'
import { shouldUpdateUser } from '#/domain/people/profile-changes'
import type { UserProfile } from '#/domain/people/user-profile'
import { onAuthStateChanged } from '#/platform/accounts'
import { onAppForeground } from '#/platform/app-state'
import { signOutFromUserAnalytics } from '#/services/analytics-user'
import { refreshAppWidgets } from '#/services/widget-refresh'
import type { AppStore } from '#/store/create-store'
import { userProfileCleared, userProfileFetched } from '#/store/slices/user'

async function endSession(store: AppStore): Promise<void> {
  await core.auth.signOut()
  signOutFromUserAnalytics()
  store.dispatch(userProfileCleared())
}

/** Takes up a profile from the cloud when it brings anything new. */
export function acceptProfile(store: AppStore, profile: UserProfile): void {
  if (shouldUpdateUser(profile, store.getState().user.profile))
    store.dispatch(userProfileFetched(profile))
}

/** `settle` hears whether it is known who uses the app. */
export function followSession(store: AppStore, settle: (isKnown: boolean) => void): () => void {
  const heldUid = () => store.getState().user.profile?.userUid
  let isFirstWord = true
  let awaitsProfile = false

  async function loadProfile(userUid: string): Promise<void> {
    try {
      store.dispatch(userProfileFetched(await core.user.getById(userUid)))
      awaitsProfile = false
    } catch (error) {
      if (isNotFound(error)) {
        // With a profile in the store it is somebody who has withdrawn, not half signed up.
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
      if (formerUid) noteEndedSession(formerUid)
      await endSession(store)
    } else if (isLaunch) {
      if (heldUid() && heldUid() !== user.uid) {
        settle(false)
        store.dispatch(userProfileCleared())
      }
      await loadProfile(user.uid)
    }
    settle(true)
  })

  const stopForeground = onAppForeground(inFront => {
    const userUid = core.auth.getCurrentUserUid()
    if (inFront && awaitsProfile && userUid && !heldUid()) void loadProfile(userUid)
  })

  return () => {
    stopAccount()
    stopForeground()
  }
}
