import type { ActionCreatorWithPayload } from '@reduxjs/toolkit'
import { getDefaultStore } from 'jotai'
import { beforeEach, expect, test } from 'vitest'
import { core } from '#/data/core'
import { addDays } from '#/domain/dates'
import { RoutineRecordStatus, RoutineTime } from '#/domain/enums'
import type { HomeTableItemInfo } from '#/domain/home-table/home-table-item'
import { type Statistics, StatisticsName } from '#/domain/lights/statistics'
import type { UserProfile } from '#/domain/people/user-profile'
import { RoutineVariant } from '#/domain/routines/routine-variant'
import { wait } from '#/domain/wait'
import { uuid } from '#/platform/uuid'
import { modalityQueueAtom } from '#/services/modality'
import type { AppStore } from '#/store/create-store'
import { startDailyRetrospects, startOrderTemplate } from '#/store/live-data'
import {
  homeTableInfoConditionCheckSuccess,
  homeTableInfoRecordMemoSuccess,
  homeTableInfoRemoved,
  homeTableInfoRest,
  homeTableInfoSkip,
  homeTableInfoSuccess,
  refreshingHomeData,
} from '#/store/slices/home'
import { type CreateRoutinePayload, routineCreated } from '#/store/slices/routine'
import { routineRecordTemplateUpdated } from '#/store/slices/routine-record-template'
import { isLoading } from '#/store/status'
import { newRoutine, openStore, today } from '#/store/testing/open-store'

const { success, rest, skip, empty } = RoutineRecordStatus

let store: AppStore
let profile: UserProfile
/** The keys of all toasts so far. Each toast replaces the previous one. */
let toasts: string[]
beforeEach(async () => {
  ;({ store, profile } = await openStore())
  const stops = [startOrderTemplate, startDailyRetrospects].map(start => start(store))
  store.dispatch(refreshingHomeData())
  await expect
    .poll(() => {
      const { home, trafficLight } = store.getState()
      return home.isLoadingHomeTablePanel || isLoading(trafficLight.trafficLightsStatus)
    })
    .toBe(false)
  toasts = []
  const queue = getDefaultStore()
  const unsubscribe = queue.sub(modalityQueueAtom, () => {
    toasts.push(...queue.get(modalityQueueAtom).map(({ key }) => key))
  })
  return () => {
    unsubscribe()
    for (const stop of stops) stop()
  }
})

const rowOf = (id: string): HomeTableItemInfo => store.getState().home.homeTableData.dataById[id]
const recordOf = (id: string) =>
  store
    .getState()
    .routineRecord.routineRecords[id].find(({ date }) => date.getTime() === today.getTime())

async function addRoutine(changes: Partial<CreateRoutinePayload> = {}): Promise<string> {
  const id = uuid()
  store.dispatch(routineCreated(newRoutine(profile.userUid, { id, ...changes })))
  await expect.poll(() => rowOf(id)).toBeDefined()
  return id
}

const tap = (
  action: ActionCreatorWithPayload<{ nextInfo: HomeTableItemInfo }, string>,
  id: string,
  changes: Parameters<HomeTableItemInfo['copyWith']>[0],
) => store.dispatch(action({ nextInfo: rowOf(id).copyWith(changes) }))

const write = (id: string, memos: { shortMemo?: string; longMemo?: string }, isResult = false) =>
  store.dispatch(homeTableInfoRecordMemoSuccess({ opened: rowOf(id), memos, isResult }))

const lightOfToday = () =>
  store.getState().trafficLight.trafficLights.find(({ date }) => date.getTime() === today.getTime())

test('the last routine of a morning is celebrated once a day', async () => {
  const time = [RoutineTime.Morning]
  const first = await addRoutine({ time })
  const last = await addRoutine({ time })
  await addRoutine({ time: [RoutineTime.Night] })
  tap(homeTableInfoSuccess, first, { status: success })
  expect(lightOfToday()?.isMorningRoutineCompleted).toBe(false)
  tap(homeTableInfoRest, last, { status: rest })
  expect(lightOfToday()?.isMorningRoutineCompleted).toBe(true)
  await expect.poll(() => toasts).toContain('routine')

  tap(homeTableInfoRemoved, last, { status: empty })
  // The day's light remembers the toast, although every tap computes the light again.
  await wait(700)
  tap(homeTableInfoSuccess, last, { status: success })
  await wait(700)
  expect(lightOfToday()?.isMorningRoutineCompleted).toBe(true)
  expect(toasts.filter(key => key === 'routine')).toHaveLength(1)
})

test('a routine for six times a week can be skipped once', async () => {
  const id = await addRoutine({ recurrenceTimes: 6 })
  tap(homeTableInfoSkip, id, { status: skip })
  expect([rowOf(id).status, recordOf(id)?.status]).toEqual([skip, skip])
  const daily = await addRoutine({ recurrenceTimes: 7 })
  tap(homeTableInfoSkip, daily, { status: skip })
  expect(rowOf(daily).status).toBe(empty)
  await expect.poll(() => toasts).toContain('recurrence_times_routine_skip_limit')
})

test('a change to fixed weekdays clears the skips, and keeps the memos', async () => {
  const { userUid } = profile
  const id = await addRoutine({ recurrenceTimes: 3 })
  write(id, { longMemo: 'rain' })
  tap(homeTableInfoSkip, id, { status: skip })
  const editTimes = (recurrenceTimes: number | null) => {
    const currentTemplates = store.getState().routineRecordTemplate.routineRecordTemplates[id]
    const edit = {
      currentTemplate: currentTemplates.at(-1)!,
      currentTemplates,
      from: today,
      to: addDays(today, 3650),
    }
    store.dispatch(
      routineRecordTemplateUpdated({ ...edit, updateParams: { userUid, recurrenceTimes } }),
    )
  }
  editTimes(2)
  expect(recordOf(id)?.status).toBe(skip)

  editTimes(null)
  const cleared = { status: empty, longMemo: 'rain' }
  await expect.poll(() => rowOf(id)).toMatchObject(cleared)
  await expect
    .poll(() => core.routineRecord.listByRoutineId({ userUid, routineId: id, dateGte: today }))
    .toMatchObject([cleared])
})

test('undoing a result removes the measured value and keeps written memos', async () => {
  const written = { shortMemo: '61', longMemo: 'well' }
  const kept: Partial<Record<RoutineVariant, typeof written>> = {
    [RoutineVariant.Basic]: written,
    [RoutineVariant.TimeStamp]: { shortMemo: '', longMemo: 'well' },
    [RoutineVariant.Weight]: { shortMemo: '', longMemo: 'well' },
    [RoutineVariant.Emotion]: { shortMemo: '', longMemo: '' },
  }
  for (const [variant, memos] of Object.entries(kept)) {
    const id = await addRoutine({ routineVariant: variant as RoutineVariant })
    write(id, written, true)
    expect(recordOf(id)).toMatchObject({ ...written, status: success })
    tap(homeTableInfoRemoved, id, { status: empty })
    expect(rowOf(id)).toMatchObject({ ...memos, status: empty })
    expect(recordOf(id)).toMatchObject({ ...memos, status: empty })
  }
})

test('results increment the counters and set the flags for first times', async () => {
  const id = await addRoutine({ routineVariant: RoutineVariant.TimeStamp })
  tap(homeTableInfoSuccess, id, { status: success })
  expect(rowOf(id).shortMemo).toMatch(/^\d\d:\d\d$/)
  tap(homeTableInfoRest, id, { status: rest })
  write(id, { longMemo: 'well' })

  const checked = await addRoutine({ routineVariant: RoutineVariant.Emotion })
  const opened = rowOf(checked)
  const check = { opened, currentScore: 5, customMemo: '', currentEmotions: ['calm'] }
  store.dispatch(homeTableInfoConditionCheckSuccess(check))
  expect(recordOf(checked)).toMatchObject({ shortMemo: '5', emotions: ['calm'], status: success })

  let counters: Statistics[] = []
  const stop = core.statistics.onList(list => {
    counters = list
  }, profile)
  const counted = (name: StatisticsName) => counters.find(counter => counter.name === name)?.value
  await expect.poll(() => counted(StatisticsName.longMemoCount)).toBe(1)
  expect(counted(StatisticsName.routineSuccessOrRestCount)).toBe(1)
  stop()
  const { interactionFlag } = await core.user.getById(profile.userUid)
  expect(interactionFlag).toMatchObject({ firstHabitComplete: true, firstLongMemoSubmit: true })
})
