import { beforeEach, expect, test, vi } from 'vitest'
import { core } from '#/data/core'
import { clearDeviceStorage } from '#/data/left-documents'
import { signUp } from '#/data/testing/people'
import { PushToken } from '#/domain/people/push-token'
import { wait } from '#/domain/wait'
import { signOut } from '#/platform/accounts'
import { recentErrors } from '#/platform/diagnostics'
import { dropPushToken } from '#/platform/push'
import { createStore } from '#/store/create-store'
import { userProfileCleared } from '#/store/slices/user'
import { openStoreOf, signUpWithProfile } from '#/store/testing/open-store'
import { followSession } from './session'

vi.mock('#/platform/push', () => ({ dropPushToken: vi.fn(async () => {}) }))

const page = Object.assign(new EventTarget(), { visibilityState: 'visible' })
beforeEach(() => {
  for (const name of ['document', 'window']) vi.stubGlobal(name, page)
})

async function launch(store: ReturnType<typeof openStoreOf>): Promise<void> {
  const settled = vi.fn()
  const stop = followSession(store, settled)
  await expect.poll(() => settled.mock.lastCall).toEqual([true])
  stop()
}

test('a launch ends a session only if the account has no profile', async () => {
  const held = await signUpWithProfile()
  const store = openStoreOf(held)
  const load = vi.spyOn(core.user, 'getById')

  load.mockRejectedValueOnce(new Error('client is offline'))
  await launch(store)
  expect(core.auth.getCurrentUserUid()).toBe(held.userUid)
  expect(store.getState().user.profile?.userUid).toBe(held.userUid)

  await signUp()
  await launch(store)
  expect(core.auth.getCurrentUserUid()).toBeNull()
  expect(store.getState().user.profile).toBeNull()
})

test('the profile of the signed-in account replaces the cached one', async () => {
  const store = openStoreOf(await signUpWithProfile())
  const next = await signUpWithProfile()
  await launch(store)
  expect(store.getState().user.profile?.userUid).toBe(next.userUid)
})

test('a profile that arrives after the sign-out is not shown', async () => {
  const profile = await signUpWithProfile()
  const store = openStoreOf(profile)
  let answer = (_: typeof profile) => {}
  const late = new Promise<typeof profile>(resolve => {
    answer = resolve
  })
  const load = vi.spyOn(core.user, 'getById').mockReturnValueOnce(late)
  const stop = followSession(store, () => {})
  await expect.poll(() => load.mock.lastCall).toEqual([profile.userUid])
  await signOut()
  await expect.poll(() => store.getState().user.profile).toBeNull()
  answer(profile)
  await wait(0)
  expect(store.getState().user.profile).toBeNull()
  stop()
})

test('loads the profile when the app returns to the foreground after a network failure', async () => {
  const profile = await signUpWithProfile()
  const store = openStoreOf(profile)
  store.dispatch(userProfileCleared())
  vi.spyOn(core.user, 'getById').mockRejectedValueOnce(new Error('client is offline'))
  const settled = vi.fn()
  const stop = followSession(store, settled)
  await expect.poll(() => settled.mock.calls).toEqual([[true]])
  expect(store.getState().user.profile).toBeNull()
  page.dispatchEvent(new Event('visibilitychange'))
  await expect.poll(() => store.getState().user.profile?.userUid).toBe(profile.userUid)
  stop()
})

test('after a sign-out, a device removes its push registration as soon as it is online', async () => {
  const { userUid } = await signUpWithProfile()
  const [createdAt, updatedAt] = [new Date(), new Date()]
  const device = {
    userUid,
    token: userUid,
    platform: 'ios',
    service: 'fcm',
    isActive: true,
  } as const
  await core.pushToken.findOrCreate(new PushToken({ ...device, createdAt, updatedAt }))
  const drop = vi.mocked(dropPushToken).mockRejectedValueOnce(new Error('offline'))
  await signOut()
  clearDeviceStorage()
  const stop = followSession(createStore(), () => {})
  await expect.poll(() => drop.mock.calls).toHaveLength(1)
  await expect.poll(() => recentErrors.at(-1)?.label).toBe('dropLeftAddress')
  for (const _ of [1, 2]) {
    page.dispatchEvent(new Event('online'))
    await wait(50)
  }
  expect(drop).toHaveBeenCalledTimes(2)
  stop()
})
