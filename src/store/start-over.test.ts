/*
 * Checks that a reset also clears what is stored on the device, not just what is in memory. It
 * fills a store with a routine, a group, a to-do and a green light, resets both targets, and then
 * hydrates a second store in place of a restart. Each wait makes sure that the data really exists
 * before it is deleted.
 */
import { expect, onTestFinished, test } from 'vitest'
import { addDays } from '#/domain/dates'
import { TrafficLightColor } from '#/domain/lights/traffic-light'
import { createStore } from './create-store'
import { hydrate } from './hydration'
import type { RootState } from './reducers'
import { homeTableInfoSuccess, homeWeekStartDateChanged } from './slices/home'
import { routineCreated } from './slices/routine'
import { routineGroupOwnerCreated } from './slices/routine-group-owner'
import { todoCreated } from './slices/todo'
import { userProfileCleared } from './slices/user'
import { startOver } from './start-over'
import { newGroup, newRoutine, newTodo, openStore, today } from './testing/open-store'
import { isWeekConfirmed } from './week/sync-state'

/**
 * Other lights may remain after a reset; only green ones would show that something deleted had
 * been done.
 */
const listGreen = ({ trafficLight }: RootState) =>
  trafficLight.trafficLights.filter(({ light }) => light === TrafficLightColor.green)

test('right after a reset, a restart shows nothing that was deleted', async () => {
  const { store, profile } = await openStore()
  const { userUid } = profile
  const routine = newRoutine(userUid)
  store.dispatch(routineCreated(routine))
  store.dispatch(routineGroupOwnerCreated(newGroup(userUid, 'Morning')))
  store.dispatch(todoCreated(newTodo(userUid, 'Milk', addDays(today, 1))))
  const row = () => store.getState().home.homeTableData.dataById[routine.id]
  // The row is built some time after the routine is created, and the `row()!` below relies on its
  // being there.
  await expect.poll(row).toBeDefined()
  store.dispatch(homeTableInfoSuccess({ nextInfo: row()! }))
  // Proves that there was a green light to delete; otherwise the last expectation could pass
  // without the reset doing anything.
  await expect.poll(() => listGreen(store.getState())).toHaveLength(1)
  // Home can show a distant week, but the app always opens on today.
  store.dispatch(homeWeekStartDateChanged(addDays(today, -70)))
  await expect.poll(() => isWeekConfirmed(store.getState())).toBe(true)

  // Each call clears the caches of its own target: the first those of routines, groups and lights,
  // the second that of to-dos.
  startOver(store, 'routines')
  startOver(store, 'todo')
  const restarted = createStore()
  // Registered before anything can fail, so the second store is cleaned up even if an expectation
  // throws.
  onTestFinished(() => void restarted.dispatch(userProfileCleared()))
  // The new store starts with empty lists, so anything deleted that it shows now must have come
  // from storage.
  hydrate(restarted)
  const state = restarted.getState()
  expect(state.routine.routines).toEqual([])
  expect(state.routineGroupOwner.routineGroupOwners).toEqual([])
  expect(state.todo.todos).toEqual([])
  expect(listGreen(state)).toEqual([])
})
