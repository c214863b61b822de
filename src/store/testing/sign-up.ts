import { core } from '#/data/core'
import { signUp } from '#/data/testing/people'
import { Language } from '#/domain/language'
import type { UserProfile } from '#/domain/people/user-profile'

/** Creates an account and signs in. */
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
