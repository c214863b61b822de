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
