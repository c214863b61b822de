import { core } from '#/data/core'
import { type ProfileChanges, withChanges } from '#/data/profile-edits'
import { alarmSwitches } from '#/domain/people/notifications'
import { inBackground } from '#/platform/background'
import type { AppStore } from './create-store'
import { userProfileFetched } from './slices/user'

/** Changes the user's own profile: in the store immediately, in the cloud once it is reachable. */
export function changeProfile(
  { getState, dispatch }: AppStore,
  changes: Omit<ProfileChanges, 'userUid'>,
): void {
  const { profile } = getState().user
  if (!profile) return
  dispatch(userProfileFetched(withChanges(profile, { ...changes, updatedAt: new Date() })))
  inBackground(core.user.edit(profile, changes))
}

/** Turns all kinds of messages on or off. */
export const switchAllAlarms = (store: AppStore, isOn: boolean): void =>
  changeProfile(store, Object.fromEntries(alarmSwitches.map(name => [name, isOn])))

/** Blocks or unblocks a person. Blocks that other devices add at the same time are kept. */
export function setBlocked({ getState, dispatch }: AppStore, blocked: string, isBlocked: boolean) {
  const { profile } = getState().user
  if (!profile) return
  const { userUid } = profile
  inBackground(core.user.blockUser({ userUid, blocked, isBlocked }))
  const others = profile.blockedUserUids.filter(uid => uid !== blocked)
  const blockedUserUids = isBlocked ? [...others, blocked] : others
  dispatch(userProfileFetched(profile.copyWith({ blockedUserUids })))
}
