import { expect, onTestFinished, test } from 'vitest'
import { core } from '#/data/core'
import { addDays } from '#/domain/dates'
import type { NormalizedHomeTableItemState } from '#/domain/home-table'
import { HomeTableItemVariant } from '#/domain/home-table-item'
import { TodoTime } from '#/domain/todo'
import type { UserProfile } from '#/domain/user-profile'
import { wait } from '#/domain/wait'
import { kvStorage } from '#/platform/storage'
import { uuid } from '#/platform/uuid'
import {
  ROUTINE_GROUP_OWNER_TEMPLATES_STORAGE_KEY,
  ROUTINE_GROUP_OWNERS_STORAGE_KEY,
  ROUTINE_RECORD_TEMPLATES_STORAGE_KEY,
  ROUTINE_RECORDS_STORAGE_KEY,
  ROUTINES_STORAGE_KEY,
  SELECTED_ORDER_TEMPLATE_STORAGE_KEY,
  TODOS_STORAGE_KEY,
} from '#/store/cache-keys'
import type { AppStore } from '#/store/create-store'
import {
  startDailyRetrospects,
  startGoals,
  startOrderTemplate,
  startTodoOrderTemplate,
} from '#/store/live-data'
import {
  homeTableInfoSuccess,
  homeWeekStartDateChanged,
  refreshingHomeData,
  selectedDateUpdated,
} from '#/store/slices/home'
import {
  orderAdded,
  orderChanged,
  serializedSelectedOrderTemplateFetched,
} from '#/store/slices/order'
import { routineCreated, serializedRoutinesFetched } from '#/store/slices/routine'
import { serializedRoutineGroupOwnersFetched } from '#/store/slices/routine-group-owner'
import { serializedRoutineGroupOwnerTemplatesFetched } from '#/store/slices/routine-group-owner-template'
import { serializedRoutineRecordsFetched } from '#/store/slices/routine-record'
import { serializedRoutineRecordTemplatesFetched } from '#/store/slices/routine-record-template'
import {
  type CreateTodoPayload,
  serializedTodosFetched,
  todoCreated,
  todoDelayed,
  todoDeleted,
  todoSucceed,
} from '#/store/slices/todo'
import { newRoutine, openStore, openStoreOf, today } from '#/store/testing/open-store'

/** The app as it runs: with its listeners, and its first week loaded. */
async function openHome({ store, profile }: { store: AppStore; profile: UserProfile }) {
  const live = [startOrderTemplate, startTodoOrderTemplate, startDailyRetrospects, startGoals]
  const stops = live.map(start => start(store))
  onTestFinished(() => {
    for (const stop of stops) stop()
  })
  store.dispatch(refreshingHomeData())
  await expect.poll(() => store.getState().home.isHomeInitialized, { timeout: 5_000 }).toBe(true)
  return { store, profile }
}

const tableOf = (store: AppStore): NormalizedHomeTableItemState =>
  store.getState().home.homeTableData
const idsOf = (store: AppStore) => tableOf(store).dataIdList

const newTodo = (userUid: string, id: string, date = today): CreateTodoPayload => ({
  id,
  userUid,
  date,
  title: id,
  occasion: '',
  reason: '',
  icon: '🛒',
  category: [],
  time: [TodoTime.Day],
  isAlarmEnabled: false,
  isSoundAlarm: false,
  alarmTime: null,
  isSecret: false,
  highlightColor: null,
})

const storedOrder = async (userUid: string, date = today) =>
  (await core.orderTemplate.getLatestByDate(userUid, date))?.orderedIds
const storedTodoOrder = async (userUid: string, date = today) =>
  (await core.todoOrderTemplate.get(userUid, date))?.orderedIds

test('things created together all keep their place in the order', async () => {
  const { store, profile } = await openHome(await openStore())
  const { userUid } = profile
  const ids = Array.from({ length: 12 }, uuid)
  const todoIds = ids.map((_, index) => `todo ${index}`)
  for (const [index, id] of ids.entries()) {
    store.dispatch(routineCreated(newRoutine(userUid, { id })))
    store.dispatch(todoCreated(newTodo(userUid, todoIds[index])))
    // The cloud's listeners answer with older states in between.
    await wait(index)
  }
  await expect.poll(() => idsOf(store)).toEqual([...ids, ...todoIds])
  expect(await storedOrder(userUid)).toEqual(ids)
  expect(await storedTodoOrder(userUid)).toEqual(todoIds)

  // Also from a past day, whose own order is on the screen, and for a day that is not.
  store.dispatch(selectedDateUpdated(addDays(today, -1)))
  const variant = HomeTableItemVariant.Routine
  for (const id of ['x', 'y']) store.dispatch(orderAdded({ userUid, addedOrderIds: [id], variant }))
  const tomorrow = addDays(today, 1)
  for (const id of ['eggs', 'salt']) store.dispatch(todoCreated(newTodo(userUid, id, tomorrow)))
  await expect.poll(() => storedOrder(userUid)).toEqual([...ids, 'x', 'y'])
  await expect.poll(() => storedTodoOrder(userUid, tomorrow)).toEqual(['eggs', 'salt'])
  expect(await storedOrder(userUid, addDays(today, -1))).toBeUndefined()
})

test('a postponed or deleted todo does not come back', async () => {
  const { store, profile } = await openHome(await openStore())
  const { userUid } = profile
  for (const id of ['milk', 'bread', 'salt']) store.dispatch(todoCreated(newTodo(userUid, id)))
  await expect.poll(() => idsOf(store)).toEqual(['milk', 'bread', 'salt'])

  const shown = new Set<string>()
  store.dispatch(refreshingHomeData())
  await wait(201)
  store.dispatch(todoDelayed('milk'))
  store.dispatch(todoDeleted(store.getState().todo.todos.find(({ id }) => id === 'bread')!))
  const stop = store.subscribe(() => {
    for (const { id, date } of store.getState().todo.todos)
      if (date.getTime() === today.getTime()) shown.add(id)
  })
  store.dispatch(refreshingHomeData())
  await wait(1_000)
  stop()
  expect([...shown]).toEqual(['salt'])
  expect(await storedTodoOrder(userUid)).toEqual(['salt'])
  expect(await storedTodoOrder(userUid, addDays(today, 1))).toEqual(['milk'])
})

test('a tap changes its row at once and no other, and nothing reloads over it', async () => {
  const { store, profile } = await openHome(await openStore())
  const { userUid } = profile
  const [tapped, member, group] = [uuid(), uuid(), 'group']
  for (const id of [tapped, member]) store.dispatch(routineCreated(newRoutine(userUid, { id })))
  store.dispatch(todoCreated(newTodo(userUid, 'milk')))
  await expect.poll(() => idsOf(store)).toEqual([tapped, member, 'milk'])

  const before = tableOf(store).dataById
  const nextInfo = before[tapped].copyWith({ status: 'success' })
  store.dispatch(homeTableInfoSuccess({ nextInfo }))
  const after = tableOf(store).dataById
  expect(after[tapped].status).toBe('success')
  expect(after[member]).toBe(before[member])

  store.dispatch(todoSucceed('milk'))
  expect(tableOf(store).dataById.milk.status).toBe('success')

  store.dispatch(refreshingHomeData())
  await wait(1_000)
  expect(tableOf(store).dataById[tapped]).toBe(after[tapped])
  expect(tableOf(store).dataById[member]).toBe(before[member])

  // The order moves rows without making new ones, but for those that enter a group.
  store.dispatch(orderChanged({ userUid, changedOrderIds: [[group, member], tapped] }))
  await expect.poll(() => idsOf(store)).toEqual(['start', member, 'end', tapped, 'milk'])
  expect(tableOf(store).dataById[tapped]).toBe(after[tapped])
  expect(tableOf(store).dataById[member].isInGroup).toBe(true)
})

test('another week shows its own days, and coming back those of this one', async () => {
  const { store, profile } = await openHome(await openStore())
  const id = uuid()
  store.dispatch(routineCreated(newRoutine(profile.userUid, { id })))
  await expect.poll(() => idsOf(store)).toEqual([id])
  const { startDate } = store.getState().home
  for (const days of [-7, 0]) {
    store.dispatch(homeWeekStartDateChanged(addDays(startDate, days)))
    store.dispatch(selectedDateUpdated(addDays(today, days)))
    await expect.poll(() => tableOf(store).dataById[id]?.date).toEqual(addDays(today, days))
  }
})

test('after a restart the table is there before the cloud is asked', async () => {
  const { store, profile } = await openHome(await openStore())
  const id = uuid()
  store.dispatch(routineCreated(newRoutine(profile.userUid, { id })))
  for (const todo of ['milk', 'bread']) store.dispatch(todoCreated(newTodo(profile.userUid, todo)))
  await expect.poll(() => idsOf(store)).toEqual([id, 'milk', 'bread'])
  await wait(100)

  const restarted = openStoreOf(profile)
  const cached = {
    [TODOS_STORAGE_KEY]: serializedTodosFetched,
    [SELECTED_ORDER_TEMPLATE_STORAGE_KEY]: serializedSelectedOrderTemplateFetched,
    [ROUTINES_STORAGE_KEY]: serializedRoutinesFetched,
    [ROUTINE_RECORD_TEMPLATES_STORAGE_KEY]: serializedRoutineRecordTemplatesFetched,
    [ROUTINE_RECORDS_STORAGE_KEY]: serializedRoutineRecordsFetched,
    [ROUTINE_GROUP_OWNERS_STORAGE_KEY]: serializedRoutineGroupOwnersFetched,
    [ROUTINE_GROUP_OWNER_TEMPLATES_STORAGE_KEY]: serializedRoutineGroupOwnerTemplatesFetched,
  }
  for (const [key, hydrate] of Object.entries(cached))
    restarted.dispatch(hydrate(kvStorage.getString(key)!))
  expect(idsOf(restarted)).toEqual([id, 'milk', 'bread'])
})
