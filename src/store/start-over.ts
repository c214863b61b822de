import { profileAfterReset, type ResetTarget } from '#/domain/people/user-profile'
import type { AppStore } from './create-store'
import { refreshingHomeData } from './slices/home'
import { routinesFetched } from './slices/routine'
import { routineGroupOwnersFetched } from './slices/routine-group-owner'
import { todosFetched } from './slices/todo'
import { userProfileFetched } from './slices/user'
import { forgetCachedWeeks } from './week/cache'

/** Shows a reset as soon as the cloud has finished it, without waiting for listeners or a load. */
export function startOver({ dispatch, getState }: AppStore, target: ResetTarget): void {
  const profile = getState().user.profile?.copyWith(profileAfterReset[target])
  if (!profile) return
  dispatch(userProfileFetched(profile))
  if (target === 'routines') {
    dispatch(routinesFetched([]))
    dispatch(routineGroupOwnersFetched([]))
  }
  if (target === 'todo') {
    forgetCachedWeeks()
    dispatch(todosFetched([]))
  }
  dispatch(refreshingHomeData())
}
