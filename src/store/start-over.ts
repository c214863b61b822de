import { profileAfterReset, type ResetTarget } from '#/domain/people/user-profile'
import { kvStorage } from '#/platform/storage'
import * as cacheKeys from './cache-keys'
import type { AppStore } from './create-store'
import { refreshingHomeData } from './slices/home'
import { routinesFetched } from './slices/routine'
import { routineGroupOwnersFetched } from './slices/routine-group-owner'
import { todosFetched } from './slices/todo'
import { userProfileFetched } from './slices/user'
import { forgetCachedWeeks } from './week/cache'

const ROUTINE_CACHES = [
  cacheKeys.ROUTINES_STORAGE_KEY,
  cacheKeys.ROUTINE_GROUP_OWNERS_STORAGE_KEY,
  cacheKeys.TRAFFIC_LIGHTS_STORAGE_KEY,
]

/** Shows a reset as soon as the cloud has finished it, without waiting for listeners or a load. */
export function startOver({ dispatch, getState }: AppStore, target: ResetTarget): void {
  const profile = getState().user.profile?.copyWith(profileAfterReset[target])
  if (!profile) return
  dispatch(userProfileFetched(profile))
  // The next start would show the cached items until the week has loaded.
  if (target === 'routines') {
    for (const key of ROUTINE_CACHES) kvStorage.delete(key)
    dispatch(routinesFetched([]))
    dispatch(routineGroupOwnersFetched([]))
  }
  if (target === 'todo') {
    kvStorage.delete(cacheKeys.TODOS_STORAGE_KEY)
    forgetCachedWeeks()
    dispatch(todosFetched([]))
  }
  dispatch(refreshingHomeData())
}
