import { expect, onTestFinished, test } from 'vitest'
import { core } from '#/data/core'
import { addDays, daysBetween } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import { HomeTableItemVariant } from '#/domain/home-table/home-table-item'
import { DayOfTheWeek, formatDayOfTheWeek } from '#/domain/language'
import { database, disableNetwork, enableNetwork, waitForPendingWrites } from '#/platform/documents'
import { createStore } from './create-store'
import { hydrate } from './hydration'
import { startLiveData } from './live-data'
import { homeTableInfoSuccess, refreshingHomeData, selectedDateUpdated } from './slices/home'
import { orderChanged } from './slices/order'
import { routineChunkCreated, routineDeleted } from './slices/routine'
import { routineGroupDeleted, routineGroupOwnerCreated } from './slices/routine-group-owner'
import { routineRecordTemplateUpdated } from './slices/routine-record-template'
import { todoCreated, todoDelayed, todoSucceed } from './slices/todo'
import { userProfileCleared, userProfileFetched } from './slices/user'
import { expectAgreement } from './testing/agreement'
import { newGroup, newRoutine, newTodo, signUpWithProfile, today } from './testing/open-store'

const { success } = RoutineRecordStatus

/** The app without its screens. */
function startPhone() {
  let store = createStore()
  let stopLiveData = startLiveData(store)
  onTestFinished(() => {
    stopLiveData()
    store.dispatch(userProfileCleared())
  })
  const getState = () => store.getState()
  const rowOf = (id: string) => getState().home.homeTableData.dataById[id]!

  return {
    getState,
    dispatch: (action: Parameters<typeof store.dispatch>[0]) => store.dispatch(action),
    restart() {
      stopLiveData()
      store = createStore()
      hydrate(store)
      stopLiveData = startLiveData(store)
    },
    /** The selected day as the screen shows it. */
    rows: () =>
      getState().home.homeTableData.dataIdList.flatMap(id => {
        const row = rowOf(id)
        if (!row) return [id]
        if (+row.date !== +getState().home.selectedDate) return []
        const isDone = row.variant !== HomeTableItemVariant.GroupOwner && row.status === success
        return [isDone ? `${row.title} ✓` : row.title]
      }),
    tick: (id: string) =>
      store.dispatch(homeTableInfoSuccess({ nextInfo: rowOf(id).copyWith({ status: success }) })),
    rename(id: string, title: string, from: Date, to: Date) {
      const { routineRecordTemplates } = getState().routineRecordTemplate
      const currentTemplates = routineRecordTemplates[id]!
      const currentTemplate = currentTemplates.findLast(({ validAfter }) => validAfter <= from)!
      const updateParams = { userUid: currentTemplate.userUid, title }
      store.dispatch(
        routineRecordTemplateUpdated({ currentTemplate, currentTemplates, updateParams, from, to }),
      )
    },
  }
}

/** Puts today in the middle of the week. */
const weekStartsOn = Object.values(DayOfTheWeek).find(
  day => formatDayOfTheWeek(day) === addDays(today, -3).getDay(),
)!

test('during a first week, the screen, the caches and the cloud always agree', async () => {
  const phone = startPhone()
  const { dispatch, getState, rows, tick, rename } = phone
  const expectRows = (...expected: string[]) => expect.poll(rows).toEqual(expected)
  const agree = () => expectAgreement(getState)
  expect(getState().user.profile).toBeNull()

  const profile = (await signUpWithProfile()).copyWith({ weekStartsOn })
  const { userUid } = profile
  dispatch(userProfileFetched(profile))
  await expect.poll(() => getState().home.isHomeInitialized).toBe(true)
  expect(rows()).toEqual([])

  // Routines, one of them secret, a group and to-dos.
  const routines = ['Run', 'Read', 'Weigh', 'Swim'].map(title =>
    newRoutine(userUid, { title, isSecret: title === 'Weigh' }),
  )
  const [run, read, weigh, swim] = routines.map(({ id }) => id) as [string, string, string, string]
  const morning = newGroup(userUid, 'Morning')
  // An action that fails must not stop later ones.
  dispatch(routineChunkCreated([undefined as never]))
  dispatch(routineChunkCreated(routines))
  dispatch(routineGroupOwnerCreated(morning))
  dispatch(orderChanged({ userUid, changedOrderIds: [[morning.id, run, read], weigh, swim] }))
  for (const title of ['Milk', 'Bread']) dispatch(todoCreated(newTodo(userUid, title)))
  const group = ['start', 'Morning', 'Run', 'Read', 'end']
  await expectRows(...group, 'Weigh', 'Swim', 'Milk', 'Bread')
  await agree()

  // Record every day so far.
  for (const day of daysBetween(getState().home.startDate, today)) {
    dispatch(selectedDateUpdated(day))
    await expect.poll(() => getState().home.homeTableData.dataById[run]?.date).toEqual(day)
    tick(run)
    tick(weigh)
  }
  dispatch(todoSucceed('Milk'))
  await expectRows('start', 'Morning', 'Run ✓', 'Read', 'end', 'Weigh ✓', 'Swim', 'Milk ✓', 'Bread')
  await agree()

  dispatch(orderChanged({ userUid, changedOrderIds: [swim, weigh, [morning.id, read, run]] }))
  await expectRows('Swim', 'Weigh ✓', 'start', 'Morning', 'Read', 'Run ✓', 'end', 'Milk ✓', 'Bread')
  await agree()

  rename(run, 'Run far', today, today)
  rename(read, 'Read a poem', today, addDays(today, 3650))
  const edited = ['start', 'Morning', 'Read a poem', 'Run far ✓', 'end']
  await expectRows('Swim', 'Weigh ✓', ...edited, 'Milk ✓', 'Bread')
  await agree()
  dispatch(selectedDateUpdated(addDays(today, 1)))
  await expectRows('Swim', 'Weigh', 'start', 'Morning', 'Read a poem', 'Run', 'end')
  dispatch(selectedDateUpdated(today))
  await expectRows('Swim', 'Weigh ✓', ...edited, 'Milk ✓', 'Bread')

  // Go offline.
  await disableNetwork(database)
  phone.restart()
  expect(rows()).toEqual(['Swim', 'Weigh ✓', ...edited, 'Milk ✓', 'Bread'])
  tick(swim)
  const deleted = { userUid, routineId: weigh }
  dispatch(routineDeleted(deleted))
  dispatch(routineGroupDeleted(getState().routineGroupOwner.routineGroupOwners[0]!))
  dispatch(todoDelayed('Bread'))
  dispatch(todoCreated(newTodo(userUid, 'Eggs')))
  await expectRows('Swim ✓', 'Milk ✓', 'Eggs')
  await expectAgreement(getState, { isOffline: true })
  phone.restart()
  expect(rows()).toEqual(['Swim ✓', 'Milk ✓', 'Eggs'])

  await enableNetwork(database)
  await waitForPendingWrites(database)
  dispatch(refreshingHomeData())
  await agree()
  await expectRows('Swim ✓', 'Milk ✓', 'Eggs')
  const findRemains = () => core.routineRecord.listByRoutineId({ ...deleted, dateGte: new Date(0) })
  await expect.poll(findRemains).toEqual([])
  dispatch(selectedDateUpdated(addDays(today, 1)))
  await expectRows('Swim', 'Bread')
})
