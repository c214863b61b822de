import { core } from '#/data/core'
import type { ProfileChanges } from '#/data/profiles'
import type { UserProfile } from '#/domain/people/user-profile'
import { inBackground } from '#/platform/background'
import type { AppStore } from './create-store'
import { userProfileFetched } from './slices/user'

type OwnChanges = Parameters<UserProfile['copyWith']>[0] & Partial<ProfileChanges>

/** Changes fields of one's own profile: in the store at once, in the cloud when it can be reached. */
export function changeProfile({ getState, dispatch }: AppStore, changes: OwnChanges): void {
  const { profile } = getState().user
  if (!profile) return
  const urls = {
    instagram: changes['urls.instagram'] ?? profile.urls.instagram,
    externalUrl: changes['urls.externalUrl'] ?? profile.urls.externalUrl,
  }
  dispatch(userProfileFetched(profile.copyWith({ urls, ...changes, updatedAt: new Date() })))
  inBackground(core.user.updatePartial({ ...changes, userUid: profile.userUid }))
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
