import { onTestFinished } from 'vitest'
import type { UserProfile } from '#/domain/people/user-profile'
import { createStore } from '#/store/create-store'
import { userProfileCleared, userProfileFetched } from '#/store/slices/user'
import { signUpWithProfile } from './sign-up'

export { newGroup, newRoutine, newTodo, today } from './new-items'
export { signUpWithProfile }

/** The store of a new account, before anything is loaded. */
export async function openStore() {
  const profile = await signUpWithProfile()
  return { profile, store: openStoreOf(profile) }
}

/** The account's store after a restart. The device's storage is kept. */
export function openStoreOf(profile: UserProfile) {
  const store = createStore()
  store.dispatch(userProfileFetched(profile))
  onTestFinished(() => void store.dispatch(userProfileCleared()))
  return store
}
