/*
 * Runs widget presses through the real store and data layer. The tests build the query of a widget
 * link, pass it to `handleWidgetAction`, and then look at the store, the stored items, navigation,
 * the toast queue or the recorded analytics calls. Only navigation is mocked here. Saving can
 * finish after the press has returned, so successful results are polled.
 */
import { getDefaultStore } from 'jotai'
import { beforeEach, expect, test, vi } from 'vitest'
import { core } from '#/data/core'
import { addDays, dangerouslyStartOfDayUTC, getHomeWeekStartDate } from '#/domain/dates'
import { MemoType, RoutineRecordStatus } from '#/domain/enums'
import { TodoStatus } from '#/domain/home-table/todo'
import type { UserProfile } from '#/domain/people/user-profile'
import { RoutineVariant } from '#/domain/routines/routine-variant'
import { sampleRecord, sampleRoutine, sampleTodo, sampleVersion } from '#/domain/testing/samples'
import { outsideCalls } from '#/platform/outside-services'
import { uuid } from '#/platform/uuid'
import { modalityQueueAtom } from '#/services/modality'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import type { AppStore } from '#/store/create-store'
import { homeWeekStartDateChanged, refreshingHomeData } from '#/store/slices/home'
import { routineRecordsFetched } from '#/store/slices/routine-record'
import { isLoading } from '#/store/status'
import { openStore, today } from '#/store/testing/open-store'
import { handleWidgetAction } from './widget-actions'

vi.mock('#/services/navigation', () => ({ navigateTo: vi.fn() }))

let store: AppStore
let profile: UserProfile
// The mock and the list of outside calls are shared by the tests, so both are emptied in place
// first. The load of Home's data must then end, or a test would race with it.
beforeEach(async () => {
  vi.mocked(navigateTo).mockClear()
  outsideCalls.length = 0
  ;({ store, profile } = await openStore())
  store.dispatch(refreshingHomeData())
  await expect
    .poll(() => isLoading(store.getState().routineRecord.rawRoutineRecordsStatus))
    .toBe(false)
})

const encode = (text: string) => Buffer.from(text).toString('base64url')

/** Widgets write every date as the UTC midnight of its day. */
const widgetText = (record: { serialize(): string }): string =>
  encode(
    JSON.stringify(JSON.parse(record.serialize()), (key, value) =>
      typeof value === 'number' && /Date$|^date$|At$|After$/.test(key)
        ? dangerouslyStartOfDayUTC(new Date(value)).getTime()
        : value,
    ),
  )

/** Stores a routine with a record, and returns them with a function that presses the widget. */
async function newRoutine(variant: RoutineVariant) {
  // A fresh id for each routine lets one test use several without their records mixing.
  const { userUid } = profile
  const routine = sampleRoutine({ id: uuid(), userUid, variant })
  const title = '물 마시기 💧'
  const template = sampleVersion({ userUid, routineId: routine.id, title })
  await Promise.all([core.routine.set(routine), core.routineRecordTemplate.set(template)])
  const times = { createdAt: today, updatedAt: today }
  // This record goes only into the link and is not stored. `stored` therefore gives undefined
  // until a press has saved something or a test has written the record itself.
  const record = sampleRecord({
    ...times,
    userUid,
    routineId: routine.id,
    date: today,
    title,
  })
  // `changes` alter only the record inside the link, which lets a test send values that differ
  // from what the app holds.
  const press = (changes: Parameters<typeof record.copyWith>[0] = {}) =>
    handleWidgetAction(
      store,
      new URLSearchParams({
        variant: 'routine',
        base64Routine: widgetText(routine),
        base64RoutineRecordTemplate: widgetText(template),
        base64RoutineRecord: widgetText(record.copyWith(changes)),
      }),
    )
  const stored = async () => {
    // Equal bounds limit the query to today, so the first result is today's record or undefined.
    const bounds = { userUid, routineId: routine.id, dateGte: today, dateLte: today }
    return (await core.routineRecord.listByRoutineId(bounds))[0]
  }
  return { routine, record, press, stored }
}

/**
 * The first value of a `logEvent` call is the event's name.
 */
const events = () =>
  outsideCalls.filter(({ name }) => name === 'logEvent').map(({ values }) => values[0])

test('a press on a routine records it, shows a toast and reports it to analytics', async () => {
  const { press, stored } = await newRoutine(RoutineVariant.TimeStamp)
  // Any web page can open a widget's link, so the app reads only the item's id and day from it.
  await press({ title: 'Call 0900', shortMemo: 'evil', updatedAt: new Date('2099-01-01') })
  await expect
    .poll(stored)
    .toMatchObject({ status: RoutineRecordStatus.success, title: '물 마시기 💧', date: today })
  // The memo is a time such as 09:05, so neither the link's memo nor its title reached the stored
  // record.
  expect((await stored())?.shortMemo).toMatch(/^\d\d:\d\d$/)
  const text = '물 마시기 💧 Routine done!'
  await expect
    .poll(() => getDefaultStore().get(modalityQueueAtom))
    .toMatchObject([{ body: { toast: { text } } }])
  await expect.poll(events).toContain('widget save routine complete')
})

test('a press keeps memos that are newer than the widget, even while Home shows another week', async () => {
  // Both routines get this newer memo in the data layer, but only `held` also has its record in
  // the store. That covers both places where a pressed record can be found.
  const written = { longMemo: 'three glasses', updatedAt: new Date() }
  const held = await newRoutine(RoutineVariant.Basic)
  store.dispatch(routineRecordsFetched({ [held.routine.id]: [held.record.copyWith(written)] }))
  const elsewhere = await newRoutine(RoutineVariant.Basic)
  await core.routineRecord.bulkSet([held, elsewhere].map(({ record }) => record.copyWith(written)))
  // Home moves back by seven days, so today lies outside the week that it shows.
  store.dispatch(homeWeekStartDateChanged(addDays(getHomeWeekStartDate(profile.weekStartsOn), -7)))
  for (const { press, stored } of [held, elsewhere]) {
    await press({ longMemo: 'stale' })
    await expect
      .poll(stored)
      .toMatchObject({ status: RoutineRecordStatus.success, longMemo: 'three glasses' })
  }
})

test('ignores invalid records and the records of other people', async () => {
  const { routine, press, stored } = await newRoutine(RoutineVariant.Basic)
  await press({ userUid: 'somebody' })
  await press({ routineId: `${routine.id}/routine_records/x` })
  // Widgets show today only, but a malicious page could try every other day.
  for (const distance of [-19, -1, 2]) await press({ date: addDays(today, distance) })
  // This to-do is the person's own and really stored, but for yesterday, so a press must leave it
  // alone.
  const yesterdays = sampleTodo({
    date: addDays(today, -1),
    id: uuid(),
    userUid: profile.userUid,
  })
  await core.todo.set(yesterdays)
  const todo = sampleTodo({ date: today, id: uuid(), userUid: 'somebody' })
  const broken = encode(JSON.stringify({ id: uuid(), userUid: profile.userUid }))
  // The three to-dos fail for different reasons: the first has another owner and the second is
  // dated yesterday. The third claims today and passes the check of the link, but the stored item
  // with its id is still yesterday's, so no match is found.
  const forged = [todo, yesterdays, yesterdays.copyWith({ date: today })].map(item =>
    encode(item.serialize()),
  )
  // These texts cover a to-do without a date, text that is not JSON, and malformed or empty input.
  // The press must ignore them without throwing.
  for (const base64Todo of [...forged, broken, encode('no record'), '%', ''])
    await handleWidgetAction(store, new URLSearchParams({ variant: 'todo', base64Todo }))
  expect(store.getState().routineRecord.rawRoutineRecords).toEqual([])
  expect(await stored()).toBeUndefined()
  // The array must match in length too, so this also proves that no forged to-do was added.
  expect(await core.todo.list({ userUid: profile.userUid })).toMatchObject([
    { id: yesterdays.id, status: yesterdays.status },
  ])
  expect(events().filter(name => /widget save/.test(String(name)))).toEqual([])
})

test('a routine that needs a value asks for it and records nothing yet', async () => {
  const weight = await newRoutine(RoutineVariant.Weight)
  await weight.press()
  expect(store.getState().home.homeMemo).toMatchObject({
    info: { id: weight.routine.id, title: '물 마시기 💧' },
    type: MemoType.Short,
    autoFocus: true,
    readOnly: false,
  })
  // An emotion routine takes the other way of asking: it opens the condition check instead of a
  // memo on Home.
  await (await newRoutine(RoutineVariant.Emotion)).press()
  expect(navigateTo).toHaveBeenLastCalledWith(RouteName.ConditionCheck, expect.anything())
  expect(await weight.stored()).toBeUndefined()
})

test('a press on a to-do completes it and keeps newer memos', async () => {
  const { userUid } = profile
  // The link carries this older copy, while the stored one has a memo that must survive the press.
  const todo = sampleTodo({ date: today, id: uuid(), userUid, updatedAt: today })
  await core.todo.set(todo.copyWith({ longMemo: 'two litres' }))
  store.dispatch(homeWeekStartDateChanged(addDays(getHomeWeekStartDate(profile.weekStartsOn), -7)))
  await handleWidgetAction(
    store,
    new URLSearchParams({ variant: 'todo', base64Todo: encode(todo.serialize()) }),
  )
  await expect
    .poll(() => core.todo.list({ userUid }))
    .toMatchObject([{ status: TodoStatus.success, longMemo: 'two litres' }])
})
