import { expect, test } from 'vitest'
import { core } from '#/data/core'
import { diaryOf } from '#/data/testing/samples'
import { addDays, formatDateId } from '#/domain/dates'
import { type OrderedEntry, OrderTemplate } from '#/domain/home-table/order-template'
import { Goal } from '#/domain/routines/goal'
import { startDailyRetrospects, startGoals, startOrderTemplate } from './live-data'
import { homeWeekStartDateChanged, selectedDateUpdated } from './slices/home'
import { openStore, today } from './testing/open-store'

test('the week has a diary for each day, and follows changes', async () => {
  const { profile, store } = await openStore()
  const stop = startDailyRetrospects(store)
  const answers = () =>
    store
      .getState()
      .dailyRetrospect.dailyRetrospects.map(({ items }) => items.find(({ contents }) => contents))
  await expect.poll(answers).toHaveLength(7)

  const diary = diaryOf(profile.userUid, formatDateId(today), 'Soup', true)
  await core.dailyRetrospect.set(diary)
  await expect.poll(answers).toContainEqual(expect.objectContaining({ contents: 'Soup' }))

  const { startDate } = store.getState().home
  store.dispatch(homeWeekStartDateChanged(addDays(startDate, -7)))
  expect(answers()).toEqual([])
  await expect.poll(answers).toEqual(Array(7).fill(undefined))

  // A week that was on screen does not wait for the cloud.
  store.dispatch(homeWeekStartDateChanged(startDate))
  expect(store.getState().dailyRetrospect.rawDailyRetrospects).toHaveLength(1)
  stop()
  expect(store.getState().dailyRetrospect.dailyRetrospectTemplate).toBeNull()
})

test('a day of a known week immediately shows its own order', async () => {
  const { profile, store } = await openStore()
  const { userUid } = profile
  const { startDate } = store.getState().home
  const times = { createdAt: today, updatedAt: today }
  const orderFrom = (day: number, orderedIds: OrderedEntry[]) =>
    new OrderTemplate({ userUid, date: addDays(startDate, day), orderedIds, ...times })
  await core.orderTemplate.bulkSet([
    orderFrom(-9, ['run', 'read']),
    orderFrom(2, ['read', 'run']),
    orderFrom(4, [['group', 'run'], 'read']),
  ])
  const stop = startOrderTemplate(store)
  const orderOn = (day: number) => {
    store.dispatch(selectedDateUpdated(addDays(startDate, day)))
    return store.getState().order.selectedOrderTemplate.orderedIds
  }
  await expect.poll(() => orderOn(5)).toEqual([['group', 'run'], 'read'])
  expect(orderOn(3)).toEqual(['read', 'run'])
  expect(orderOn(0)).toEqual(['run', 'read'])
  expect(orderOn(4)).toEqual([['group', 'run'], 'read'])

  // The same applies when moving to the previous week and back.
  store.dispatch(homeWeekStartDateChanged(addDays(startDate, -7)))
  expect(orderOn(-1)).toEqual(['run', 'read'])
  store.dispatch(homeWeekStartDateChanged(startDate))
  expect(orderOn(6)).toEqual([['group', 'run'], 'read'])
  stop()
})

test('the selected goal comes first, and then the newest', async () => {
  const { profile, store } = await openStore()
  const { userUid } = profile
  const addGoal = (title: string, age: number, isSelected: boolean) => {
    const createdAt = addDays(today, -age)
    core.goal.set(new Goal({ userUid, title, isSelected, createdAt, updatedAt: today }))
  }
  addGoal('Old', 9, false)
  addGoal('Chosen', 10, true)
  addGoal('New', 1, false)

  const stop = startGoals(store)
  await expect
    .poll(() => store.getState().goal.goals.map(({ title }) => title))
    .toEqual(['Chosen', 'New', 'Old'])
  stop()
})
