import { profileAfterReset, type ResetTarget } from '#/domain/people/user-profile'
import { kvStorage } from '#/platform/storage'
import * as cacheKeys from './cache-keys'
import type { AppStore } from './create-store'
import { refreshingHomeData } from './slices/home'
import { routinesFetched } from './slices/routine'
import { routineGroupOwnersFetched } from './slices/routine-group-owner'
import { todosFetched } from './slices/todo'
import { userProfileFetched } from './slices/user'

/** Caches with deleted items, which the next start would show until the week has loaded. */
const caches: Record<ResetTarget, string[]> = {
  routines: [
    cacheKeys.ROUTINES_STORAGE_KEY,
    cacheKeys.ROUTINE_GROUP_OWNERS_STORAGE_KEY,
    cacheKeys.TRAFFIC_LIGHTS_STORAGE_KEY,
  ],
  // A listener has already updated their cache.
  retrospects: [],
  todo: [cacheKeys.TODOS_STORAGE_KEY, ...cacheKeys.WEEK_STORAGE_KEYS],
}

/** Shows a reset as soon as the cloud has finished it, without waiting for listeners or a load. */
export function startOver({ dispatch, getState }: AppStore, target: ResetTarget): void {
  const profile = getState().user.profile?.copyWith(profileAfterReset[target])
  if (!profile) return
  for (const key of caches[target]) kvStorage.delete(key)
  dispatch(userProfileFetched(profile))
  if (target === 'routines') {
    dispatch(routinesFetched([]))
    dispatch(routineGroupOwnersFetched([]))
  }
  if (target === 'todo') dispatch(todosFetched([]))
  dispatch(refreshingHomeData())
}
