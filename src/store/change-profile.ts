import { core } from '#/data/core'
import { type ProfileChanges, withChanges } from '#/data/profile-edits'
import { inBackground } from '#/platform/background'
import type { AppStore } from './create-store'
import { userProfileFetched } from './slices/user'

/** Changes fields of one's own profile: in the store at once, in the cloud when it can be reached. */
export function changeProfile(
  { getState, dispatch }: AppStore,
  changes: Omit<ProfileChanges, 'userUid'>,
): void {
  const { profile } = getState().user
  if (!profile) return
  dispatch(userProfileFetched(withChanges(profile, { ...changes, updatedAt: new Date() })))
  inBackground(core.user.edit(profile, changes))
}

/** Blocks a person or ends that: at once in the store, and in the cloud beside what other phones do. */
export function setBlocked({ getState, dispatch }: AppStore, blocked: string, isBlocked: boolean) {
  const { profile } = getState().user
  if (!profile) return
  const { userUid } = profile
  inBackground(core.user.blockUser({ userUid, blocked, isBlocked }))
  const others = profile.blockedUserUids.filter(uid => uid !== blocked)
  const blockedUserUids = isBlocked ? [...others, blocked] : others
  dispatch(userProfileFetched(profile.copyWith({ blockedUserUids })))
}
