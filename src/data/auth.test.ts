/*
 * Runs authRepository through sign-up, sign-in and linking, then checks how provider ids and LINE
 * ids are read. The signed-in user is shared state, so the tests that depend on it sign out first.
 * Random ids give each run new accounts.
 */
import { expect, test } from 'vitest'
import { getLineAuthEmail, parseSignInProvider, SignInProvider } from '#/domain/people/sign-in'
import { recentErrors } from '#/platform/diagnostics'
import { uuid } from '#/platform/uuid'
import { authRepository } from './auth'

test('an anonymous user keeps the account when signing up', async () => {
  await authRepository.signOut()
  // signOut reports its errors instead of throwing them, so a failure would only show here.
  expect(recentErrors).toEqual([])
  expect(() => authRepository.getAuthProvider()).toThrow('로그인 상태가 아닙니다.')
  await expect(authRepository.updatePassword('secret2')).rejects.toThrow('로그인 상태가 아닙니다.')

  const { user } = await authRepository.signInAnonymously()
  expect(authRepository.getAuthProvider()).toBeUndefined()
  const account = { email: `${uuid()}@example.com`, password: 'secret1' }
  // The unchanged id shows that the anonymous account was linked and not replaced by a new one.
  expect(await authRepository.signUp(account)).toEqual({ userUid: user.uid, linking: true })
  expect(authRepository.getAuthProvider()).toBe('password')

  await authRepository.signOut()
  expect(authRepository.getCurrentUserUid()).toBeNull()
  await authRepository.signIn(account)
  expect(authRepository.getCurrentUserEmail()).toBe(account.email)
})

test('a provider signs in, or is linked to the anonymous account', async () => {
  // Each call makes a new Google identity, because one that already belongs to an account cannot
  // be linked to another.
  const googleToken = () => {
    const id = uuid()
    return JSON.stringify({ sub: id, email: `${id}@example.com`, email_verified: true })
  }
  await authRepository.signOut()
  expect(await authRepository.signInWithGoogle(googleToken())).toMatchObject({ linking: false })
  await authRepository.signOut()
  const { user } = await authRepository.signInAnonymously()
  expect(await authRepository.signInWithGoogle(googleToken())).toMatchObject({
    linking: true,
    userCredential: { user: { uid: user.uid } },
  })
})

test('a Kakao account without an email address gets no token', async () => {
  const profile = { nickname: 'kim', email: '' }
  // The missing address is noticed before any token is requested, so the access token is not used.
  expect(await authRepository.getKakaoAuthToken({ profile, accessToken: 'x' })).toBeNull()
})

// An account can have several providers in one text. Google then takes precedence over the
// password, and an unsupported provider gives null.
test.each([
  ['password google.com', SignInProvider.google],
  ['password', SignInProvider.email],
  ['line', SignInProvider.line],
  ['phone', null],
])('the provider id %s means %s', (id, provider) => {
  expect(parseSignInProvider(id)).toBe(provider)
})

test('upper and lower case in a LINE id lead to the same email address', () => {
  expect(getLineAuthEmail('UaBc')).toBe(getLineAuthEmail('uabc'))
})
