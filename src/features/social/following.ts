/** Changes apply to the store immediately and reach the cloud later. */
import { core } from '#/data/core'
import { sortUsers } from '#/domain/people/peer-lists'
import type { UserProfile } from '#/domain/people/user-profile'
import { inBackground } from '#/platform/background'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import type { AppStore } from '#/store/create-store'
import type { RootState } from '#/store/reducers'
import { followingAdded, followingRemoved, followingsFetched } from '#/store/slices/user'

const holds = (users: readonly UserProfile[], userUid: string) =>
  users.some(user => user.userUid === userUid)

export const isFollowing = ({ user }: RootState, userUid: string): boolean =>
  holds(user.followings, userUid)

/** `where` and `details` are analytics data. An unfollow event has no details. */
export function toggleFollow(
  { getState, dispatch }: AppStore,
  peer: UserProfile,
  where: string,
  details?: Record<string, unknown>,
): void {
  const followerUserUid = getState().user.profile?.userUid
  if (!followerUserUid) return
  const follow = { followerUserUid, followingUserUid: peer.userUid }
  if (isFollowing(getState(), peer.userUid)) {
    inBackground(core.user.deleteFollowing(follow))
    dispatch(followingRemoved(peer.userUid))
    trackEvent({ eventName: EventNames.unfollow_other_peer, data: { Where: where } })
  } else {
    inBackground(core.user.addFollowing(follow))
    dispatch(followingAdded(peer))
    trackEvent({ eventName: EventNames.follow_other_peer, data: { ...details, Where: where } })
  }
}

/** Another device may have changed the follow. A tap during the request takes precedence. */
export async function checkFollow({ getState, dispatch }: AppStore, peer: UserProfile) {
  const followerUserUid = getState().user.profile?.userUid
  if (!followerUserUid) return
  const wasOn = isFollowing(getState(), peer.userUid)
  const isOn = await core.user.isFollowing({ followerUserUid, followingUserUid: peer.userUid })
  if (isOn === wasOn || isFollowing(getState(), peer.userUid) !== wasOn) return
  dispatch(isOn ? followingAdded(peer) : followingRemoved(peer.userUid))
}

/** Replaces a followed person's cached profile with the current one. */
export async function refreshFollowing({ getState, dispatch }: AppStore, userUid: string) {
  const fresh = await core.user.getById(userUid)
  const { followings } = getState().user
  dispatch(followingsFetched(followings.map(user => (user.userUid === userUid ? fresh : user))))
}

/** Changes that were made during the request take precedence over its answer. */
export async function reloadFollowings({ getState, dispatch }: AppStore, userUid: string) {
  const before = getState().user.followings
  const all = await core.user.getFollowings(userUid)
  const stored = sortUsers(await core.user.leaveOutBlockers(all))
  const { profile, followings: now } = getState().user
  if (profile?.userUid !== userUid) return
  const kept = stored.filter(user => holds(now, user.userUid) || !holds(before, user.userUid))
  const added = now.filter(user => !holds(before, user.userUid) && !holds(stored, user.userUid))
  dispatch(followingsFetched([...kept, ...added]))
}
