import { expect, test, vi } from 'vitest'
import { core } from '#/data/core'
import { addDays } from '#/domain/dates'
import { TodoStatus } from '#/domain/home-table/todo'
import { StatisticsName } from '#/domain/lights/statistics'
import { TrafficLightColor } from '#/domain/lights/traffic-light'
import { sampleTodo } from '#/domain/testing/samples'
import * as storeReview from '#/platform/store-review'
import { hydrate } from '#/store/hydration'
import { isInAppReviewAvailableUpdated, isInAppReviewShownUpdated } from '#/store/slices/onboarding'
import { todoUpdated } from '#/store/slices/todo'
import {
  followingAdded,
  followingRemoved,
  userProfileFetched,
  userRestFinishRequested,
  userRestStartRequested,
} from '#/store/slices/user'
import { openStore, openStoreOf, signUpWithProfile, today } from '#/store/testing/open-store'

const rest = { restStartDate: today, restFinishDate: addDays(today, 3) }

test('a vacation turns its days off, and they count again if it ends early', async () => {
  const profile = (await signUpWithProfile()).copyWith({ startedAt: addDays(today, -20) })
  const { userUid } = profile
  await core.todo.bulkSet([sampleTodo({ userUid, date: today, status: TodoStatus.success })])
  const store = openStoreOf(profile)
  const lightOfToday = () =>
    store.getState().trafficLight.trafficLights.find(({ date }) => +date === +today)?.light
  await expect.poll(lightOfToday).toBe(TrafficLightColor.green)

  store.dispatch(userRestStartRequested(rest))
  await expect.poll(lightOfToday).toBe(TrafficLightColor.off)
  expect(store.getState().user).toMatchObject({ restProgress: false, profile: rest })

  store.dispatch(userRestFinishRequested())
  await expect.poll(lightOfToday).toBe(TrafficLightColor.green)
  await expect.poll(() => store.getState().user.restProgress).toBe(false)
})

test('a vacation stays if the request to end it fails', async () => {
  const { profile, store } = await openStore()
  const rest = { restStartDate: today, restFinishDate: addDays(today, 3) }
  store.dispatch(userProfileFetched(profile.copyWith(rest)))
  const ask = vi.spyOn(core.functions, 'finishUserRestVer2')
  for (let i = 0; i < 2; i++) ask.mockRejectedValueOnce(new Error('unavailable'))
  store.dispatch(userRestFinishRequested())
  expect(store.getState().user.restProgress).toBe(true)
  await expect.poll(() => store.getState().user.restProgress).toBe(false)
  expect(store.getState().user).toMatchObject({ profile: rest, endedRest: null })
})

test("a vacation ends with a welcome even if the cloud's answer was lost", async () => {
  const { profile, store } = await openStore()
  store.dispatch(userRestStartRequested(rest))
  await expect
    .poll(() => store.getState().user)
    .toMatchObject({ restProgress: false, profile: rest })
  const ask = core.functions.finishUserRestVer2
  vi.spyOn(core.functions, 'finishUserRestVer2').mockImplementationOnce(async asked => {
    await ask(asked)
    throw new Error('cut off')
  })
  store.dispatch(userRestFinishRequested())
  await expect.poll(() => store.getState().user.endedRest).toEqual(rest)
  const [counter] = await core.statistics.listByUserUid(profile.userUid)
  expect(counter).toMatchObject({ name: StatisticsName.userRestUseCount, value: 1 })
})

test('if the request for a rating fails, the next success repeats it', async () => {
  const { profile, store } = await openStore()
  store.dispatch(isInAppReviewShownUpdated(false))
  store.dispatch(isInAppReviewAvailableUpdated(true))
  const ask = vi
    .spyOn(storeReview, 'requestStoreReview')
    .mockRejectedValueOnce(new Error('no window'))
  const { userUid } = profile
  const succeed = () =>
    store.dispatch(todoUpdated(sampleTodo({ userUid, date: today, status: TodoStatus.success })))
  succeed()
  expect(ask).toHaveBeenCalledOnce()
  await Promise.resolve()
  succeed()
  await expect.poll(() => store.getState().onboarding.isInAppReviewShown).toBe(true)
  succeed()
  expect(ask).toHaveBeenCalledTimes(2)
})

test('the list of followed people survives a restart, even if it is empty', async () => {
  const { profile, store } = await openStore()
  const listAfterRestart = () => {
    const restarted = openStoreOf(profile)
    hydrate(restarted)
    return restarted.getState().user.followings.map(({ userUid }) => userUid)
  }
  store.dispatch(followingAdded(profile.copyWith({ userUid: 'mia' })))
  expect(listAfterRestart()).toEqual(['mia'])
  store.dispatch(followingRemoved('mia'))
  expect(listAfterRestart()).toEqual([])
})
