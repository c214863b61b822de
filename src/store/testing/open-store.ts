import { onTestFinished } from 'vitest'
import { core } from '#/data/core'
import { signUp } from '#/data/testing/people'
import { Language } from '#/domain/language'
import type { UserProfile } from '#/domain/people/user-profile'
import { createStore } from '#/store/create-store'
import { userProfileCleared, userProfileFetched } from '#/store/slices/user'

export { newGroup, newRoutine, newTodo, today } from './new-items'

/** A new person, signed in on this phone. */
export async function signUpWithProfile(): Promise<UserProfile> {
  const { uid, email } = await signUp()
  return core.user.create({
    userUid: uid,
    email,
    nickname: 'Mina',
    language: Language.EN,
    country: 'US',
    mobile: '',
    smsEnabled: false,
    emailEnabled: false,
    appPushEnabled: false,
  })
}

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
