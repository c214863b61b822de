import { onTestFinished } from 'vitest'
import type { UserProfile } from '#/domain/people/user-profile'
import { createStore } from '#/store/create-store'
import { userProfileCleared, userProfileFetched } from '#/store/slices/user'
import { signUpWithProfile } from './sign-up'

export { newGroup, newRoutine, newTodo, today } from './new-items'
export { signUpWithProfile }

/** A new person's store, as it is before anything of theirs is loaded. */
export async function openStore() {
  const profile = await signUpWithProfile()
  return { profile, store: openStoreOf(profile) }
}

/** The same person's store after a restart; what is in the phone's storage is still there. */
export function openStoreOf(profile: UserProfile) {
  const store = createStore()
  store.dispatch(userProfileFetched(profile))
  onTestFinished(() => void store.dispatch(userProfileCleared()))
  return store
}
