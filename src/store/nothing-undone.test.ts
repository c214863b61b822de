/** This device is offline or behind, while another one writes directly to the server. */
import { beforeEach, describe, expect, test, vi } from 'vitest'
import { core } from '#/data/core'
import { collectionAt } from '#/data/records'
import { serverDatabase, signUp } from '#/data/testing/people'
import { diaryOf, recordOf } from '#/data/testing/samples'
import { addDays, formatDateId } from '#/domain/dates'
import { createDefaultDiaryTemplate, DailyRetrospect } from '#/domain/diary/daily-retrospect'
import { RoutineRecordStatus } from '#/domain/enums'
import { TodoOrderTemplate } from '#/domain/home-table/order-template'
import { TrafficLightColor } from '#/domain/lights/traffic-light'
import type { UserProfile } from '#/domain/people/user-profile'
import { RoutineVariant } from '#/domain/routines/routine-variant'
import { sampleLight } from '#/domain/testing/samples'
import { wait } from '#/domain/wait'
import {
  database,
  disableNetwork,
  enableNetwork,
  onSnapshot,
  waitForPendingWrites,
} from '#/platform/documents'
import { kvStorage } from '#/platform/storage'
import * as cacheKeys from './cache-keys'
import type { AppStore } from './create-store'
import { editDiary } from './edit-diary'
import { startLiveData } from './live-data'
import { isAppForegroundUpdated } from './slices/app-state'
import { dailyRetrospectTemplateFetched } from './slices/daily-retrospect'
import {
  homeTableInfoConditionCheckSuccess,
  homeTableInfoRecordMemoSuccess,
  homeTableInfoSuccess,
  homeWeekStartDateChanged,
  selectedDateUpdated,
} from './slices/home'
import { type CreateRoutinePayload, routineCreated } from './slices/routine'
import { routineRecordUpdated } from './slices/routine-record'
import { routineRecordTemplateUpdated } from './slices/routine-record-template'
import { todoCreated, todoSucceed } from './slices/todo'
import { userProfileCleared, userProfileFetched } from './slices/user'
import { newRoutine, newTodo, openStoreOf, signUpWithProfile, today } from './testing/open-store'

const { success, rest, inactive, empty } = RoutineRecordStatus
const { green } = TrafficLightColor
const TODAY = formatDateId(today)
/**
 * Two weeks back is the same distance that showPastDay moves the week, so this day has today's
 * weekday and falls in the week shown after that move.
 */
const past = addDays(today, -14)
const PAST = formatDateId(past)
/** Longer than any worker takes. If something is not written by then, it never will be. */
const SETTLED = 1_200

/**
 * The helpers read these variables when they are called, not when they are defined. That matters
 * because restart replaces the store and one diary test replaces the profile halfway through.
 */
let profile: UserProfile
let store: AppStore
let stopLiveData: () => void
/**
 * Tells the cleanup whether the client still has its network switched off, for example because a
 * test failed between goOffline and goOnline.
 */
let isOffline = false

/**
 * Also used by restart, so it must work from the current profile alone. The store has to exist
 * before live data can be attached to it.
 */
function start() {
  store = openStoreOf(profile)
  stopLiveData = startLiveData(store)
}

beforeEach(async () => {
  // The account begins 30 days ago, so PAST, 14 days ago, lies after its start.
  const startedAt = addDays(today, -30)
  profile = (await signUpWithProfile()).copyWith({ startedAt, createdAt: startedAt })
  start()
  await expect.poll(() => store.getState().home.isHomeInitialized).toBe(true)
  // Vitest runs the returned function after the test. Live data stops first, and the network comes
  // back only if the test left it off, because the next test uses the same database client.
  return () => {
    stopLiveData()
    return isOffline ? goOnline() : undefined
  }
})

/**
 * Goes straight to the server and not through the device's client, so it works while the device is
 * offline. The path is relative to the current user's document.
 */
const at = (path: string) => serverDatabase().doc(`users/${profile.userUid}/${path}`)
const stored = async (path: string) => (await at(path).get()).data()
const twinsOf = (path: string) => [path.replace(/[^/]+\/[^/]+$/, 'private_$&'), path]
/**
 * Writes the same fields to both twins, so they agree as they would after a real save. Because of
 * the merge, fields that are not named keep their values.
 */
const changeElsewhere = (path: string, fields: object) =>
  Promise.all(twinsOf(path).map(twin => at(twin).set(fields, { merge: true })))

const rowOf = (id: string) => store.getState().home.homeTableData.dataById[id]
/**
 * Sends the row exactly as the store holds it now. If the server has moved on since, this is a
 * write from an old copy.
 */
const tick = (id: string) => store.dispatch(homeTableInfoSuccess({ nextInfo: rowOf(id) }))
const dayOf = (id: string, day = TODAY) => `routines/${id}/routine_records/${day}`

/**
 * Earlier writes must reach the server first. Otherwise they would stay queued and mix with those
 * that the test makes offline.
 */
async function goOffline() {
  await waitForPendingWrites(database)
  await disableNetwork(database)
  isOffline = true
}

/**
 * Returns once the server has acknowledged the writes queued so far. Writes that workers start
 * later are not covered, so tests still poll for their results.
 */
async function goOnline() {
  isOffline = false
  await enableNetwork(database)
  await waitForPendingWrites(database)
}

/** Cancels the workers and all they are waiting for. The device's storage stays. */
async function restart(meanwhile?: () => Promise<void>) {
  stopLiveData()
  // The texts are read before the profile is cleared and put back afterwards, so the new store
  // finds them whatever the clearing does to these keys. A module export may be one key or a list
  // of keys, hence the flattening.
  const kept = Object.values(cacheKeys)
    .flat()
    .map(key => [key, kvStorage.getString(key)] as const)
  store.dispatch(userProfileCleared())
  for (const [key, text] of kept) if (text) kvStorage.set(key, text)
  // Runs when the old store is finished and the new one does not exist yet, so a callback may
  // replace the profile that start uses.
  await meanwhile?.()
  start()
}

/** Under Node, the client caches only documents with a listener. Returns a function to stop it. */
function keepOnPhone(...collections: string[]): () => void {
  // The callbacks are empty because the listening itself is what keeps the documents in the cache.
  const stops = collections.map(path =>
    onSnapshot(collectionAt(`users/${profile.userUid}/${path}`), () => {}),
  )
  // Call this at the end of the test, since the listeners belong to the shared client and not to
  // the store.
  return () => {
    for (const stop of stops) stop()
  }
}

/**
 * Resolves when the row is in the store and the server has the routine, so another device can
 * change it right away. It needs the network: offline, the wait for pending writes would not end.
 */
async function addRoutine(changes: Partial<CreateRoutinePayload> = {}): Promise<string> {
  const routine = newRoutine(profile.userUid, changes)
  store.dispatch(routineCreated(routine))
  await expect.poll(() => rowOf(routine.id)).toBeDefined()
  await waitForPendingWrites(database)
  return routine.id
}

/**
 * Changes the routine from the start of its first template to 3650 days ahead. The store must
 * already hold a template for it, or the destructuring throws.
 */
function editAllDays(id: string, changes: { title?: string; isSecret?: boolean }) {
  const currentTemplates = store.getState().routineRecordTemplate.routineRecordTemplates[id]
  const [currentTemplate] = currentTemplates
  const span = { from: currentTemplate.validAfter, to: addDays(today, 3650) }
  const updateParams = { userUid: profile.userUid, ...changes }
  store.dispatch(
    routineRecordTemplateUpdated({ currentTemplate, currentTemplates, updateParams, ...span }),
  )
}

/**
 * Moves the week first and then selects the day, so that the selected day lies within the week
 * shown.
 */
function showPastDay() {
  store.dispatch(homeWeekStartDateChanged(addDays(store.getState().home.startDate, -14)))
  store.dispatch(selectedDateUpdated(past))
}

describe('a write from an old copy', () => {
  test('keeps a memo from another device, which shows when the app returns', async () => {
    const id = await addRoutine()
    const memo = recordOf(profile.userUid, id, TODAY, { status: empty, longMemo: 'rain' })
    // The other device adds a memo but leaves the day unticked. The tick that follows comes from a
    // row without the memo, so the stored result must combine this memo with the new status.
    await changeElsewhere(dayOf(id), memo.data())
    tick(id)
    await expect.poll(() => stored(dayOf(id))).toMatchObject({ status: success, longMemo: 'rain' })
    // Returning to the foreground asks for a new load, which brings the memo into the row.
    store.dispatch(isAppForegroundUpdated(true))
    await expect.poll(() => rowOf(id)).toMatchObject({ status: success, longMemo: 'rain' })
  })

  test.each([
    ['put off', { date: new Date('2099-01-01') }, { status: success }, 2099],
    ['made secret', { isSecret: true, title: '' }, { status: '', title: '' }, undefined],
    ['deleted', null, undefined, undefined],
  ])('leaves a todo %s', async (_, change, inPublic, year) => {
    store.dispatch(todoCreated(newTodo(profile.userUid, 'milk')))
    // The to-do has to be on the server before another device can change or delete it.
    await waitForPendingWrites(database)
    if (change) await changeElsewhere('todos/milk', change)
    else await Promise.all(twinsOf('todos/milk').map(twin => at(twin).delete()))
    store.dispatch(todoSucceed('milk'))
    await waitForPendingWrites(database)
    // This path is the public twin. For a secret to-do, even the new status must not show there,
    // so both title and status are expected to be blank.
    if (inPublic) await expect.poll(() => stored('todos/milk')).toMatchObject(inPublic)
    else expect(await stored('todos/milk')).toBeUndefined()
    // The UTC year is compared because '2099-01-01' is parsed as midnight UTC, which is still 2098
    // in time zones west of it.
    if (year) expect((await stored('todos/milk'))?.date.toDate().getUTCFullYear()).toBe(year)
  })
})

test('a routine made secret offline is secret on days that the device never loaded', async () => {
  const id = await addRoutine({ title: 'Therapy' })
  const record = recordOf(profile.userUid, id, PAST, { title: 'Therapy', longMemo: 'hard' })
  // This day exists on the server alone. The device never shows that week, so it cannot know the
  // record when it hides the routine.
  await changeElsewhere(dayOf(id, PAST), record.data())
  await goOffline()
  editAllDays(id, { isSecret: true })
  // Gives the workers time to act on the edit while the cloud is out of reach.
  await wait(SETTLED)
  await goOnline()
  // The public twin must lose its title, status and memo, while the private twin keeps the result
  // and the memo and is marked as secret.
  const [closed, open] = twinsOf(dayOf(id, PAST))
  await expect.poll(() => stored(open)).toMatchObject({ title: '', status: '', longMemo: '' })
  expect(await stored(closed)).toMatchObject({ isSecret: true, status: success, longMemo: 'hard' })
})

test('a to-do added offline joins an order that the device never loaded', async () => {
  const { userUid } = profile
  const times = { createdAt: past, updatedAt: past }
  const order = new TodoOrderTemplate({ userUid, date: past, orderedIds: ['b', 'a'], ...times })
  // Written directly to the server and not opened on the device before it goes offline, so the
  // device has no copy of this order.
  await at(`todo_order_templates/${PAST}`).set(order.data())
  await goOffline()
  showPastDay()
  await wait(SETTLED)
  store.dispatch(todoCreated(newTodo(userUid, 'offline', past)))
  await wait(SETTLED)
  await goOnline()
  // The new to-do goes to the end of the stored order. A result of ['offline'] alone would mean
  // that the device had overwritten 'b' and 'a'.
  await expect
    .poll(() => store.getState().todoOrder.selectedTodoOrderTemplate.orderedIds)
    .toEqual(['b', 'a', 'offline'])
})

test('an item created offline disappears if the cloud has already deleted it', async () => {
  const { userUid } = profile
  await goOffline()
  const habit = newRoutine(userUid, {})
  store.dispatch(routineCreated(habit))
  store.dispatch(todoCreated(newTodo(userUid, 'milk')))
  const rows = () => [habit.id, 'milk'].map(id => Boolean(rowOf(id)))
  await expect.poll(rows).toEqual([true, true])
  const items = [`routines/${habit.id}`, 'private_todos/milk'].map(at)
  // Each document is created and deleted on the server while the device still has its own creation
  // of it waiting to be sent.
  for (const item of items) {
    await item.set({ userUid })
    await item.delete()
  }
  // The test does not write these notes itself; they appear some time after the deletions. Both
  // must be there before the device reconnects, since they are the trace that the items were
  // deleted.
  const notes = serverDatabase().collection('deleted_items').where('userUid', '==', userUid)
  await expect.poll(async () => (await notes.get()).size).toBe(2)
  await goOnline()
  await expect.poll(rows).toEqual([false, false])
  // The queued creations must not bring the documents back either.
  for (const item of items) expect((await item.get()).exists).toBe(false)
})

test('a week opened offline turns no green day red, and loads once the cloud is reachable', async () => {
  const { userUid } = profile
  const id = await addRoutine()
  await changeElsewhere(dayOf(id, PAST), recordOf(userUid, id, PAST).data())
  const light = sampleLight({ userUid, date: past, light: green, ratio: 1 })
  await at(`traffic_lights/${PAST}`).set(light.data())
  // Lights, routines and templates are kept on the phone, but not the records. Offline, the green
  // day therefore looks like a day with a routine and no result, which could wrongly be judged
  // red.
  const stop = keepOnPhone(
    'traffic_lights',
    'routines',
    `routines/${id}/private_routine_record_templates`,
  )
  await wait(SETTLED)
  await goOffline()
  showPastDay()
  await wait(SETTLED)
  // Both bounds are the same day, so the list holds at most that day's light.
  const [onPhone] = await core.trafficLight.list({ userUid, dateGte: past, dateLte: past })
  expect(onPhone.light).toBe(green)
  await goOnline()
  await expect.poll(() => rowOf(id)).toMatchObject({ date: past, status: success })
  stop()
})

test('an offline tick updates the light and counts for the streak', async () => {
  const id = await addRoutine()
  const stop = keepOnPhone(
    'traffic_lights',
    'routines',
    `routines/${id}/private_routine_record_templates`,
  )
  await wait(SETTLED)
  await goOffline()
  // Loads today again, this time from what the listeners have cached.
  store.dispatch(isAppForegroundUpdated(true))
  await wait(SETTLED)
  tick(id)
  // The network is still off here, so the light and its streak mark must come from the device
  // alone.
  await expect
    .poll(() => core.trafficLight.list({ userUid: profile.userUid, dateGte: today }))
    .toMatchObject([{ light: green, isGreenLightStreakApplied: true }])
  stop()
})

test('a count challenge that is completed offline ends, even after a restart', async () => {
  const id = await addRoutine({ routineVariant: RoutineVariant.CountChallenge, goalCount: 1 })
  await goOffline()
  tick(id)
  // Follows the tick at once, so the workers are stopped before they can finish. What remains to
  // be done must survive in the device's storage and be taken up by the new store.
  await restart()
  await goOnline()
  await expect.poll(() => store.getState().routine.completedChallenge).not.toBeNull()
  await expect
    .poll(() => stored(`routines/${id}`))
    .toMatchObject({ successCount: 1, finishDate: expect.anything() })
})

const yesterday = addDays(today, -1)
// Both cases start with one tick, so the count is 1. In the first, the other device resets it to 0
// and a success here makes it 1, which reaches the goal of 1. In the second, the other device
// raises it to 2 and ends the challenge, and a success withdrawn here makes it 1, below the goal
// of 2.
test.each([
  {
    name: 'ends although another device has reopened it',
    goalCount: 1,
    elsewhere: { date: today, status: empty, successCount: 0, finishDate: null },
    here: { date: yesterday, status: success },
    finishDate: expect.anything(),
  },
  {
    name: 'continues although another device has ended it',
    goalCount: 2,
    elsewhere: { date: yesterday, status: success, successCount: 2, finishDate: today },
    here: { date: today, status: empty },
    finishDate: null,
  },
])('a count challenge $name', async ({ goalCount, elsewhere, here, finishDate }) => {
  const id = await addRoutine({ routineVariant: RoutineVariant.CountChallenge, goalCount })
  const dayWith = (date: Date, status: RoutineRecordStatus) =>
    recordOf(profile.userUid, id, formatDateId(date), { status })
  const challenge = () => stored(`routines/${id}`)
  tick(id)
  await expect.poll(challenge).toMatchObject({ successCount: 1 })
  // Date and status belong to the day's record. The remaining fields, successCount and finishDate,
  // belong to the routine itself.
  const { date, status, ...counted } = elsewhere
  await changeElsewhere(dayOf(id, formatDateId(date)), dayWith(date, status).data())
  await at(`routines/${id}`).update(counted)

  // The other device's status also serves as the earlier status here, since it is the opposite of
  // the new one in both cases: empty before success, and success before empty.
  const before = dayWith(here.date, status)
  store.dispatch(routineRecordUpdated({ record: dayWith(here.date, here.status), before }))
  await expect.poll(challenge).toMatchObject({ successCount: 1, finishDate })
})

test('the rows change immediately when a vacation begins and ends', async () => {
  const id = await addRoutine()
  await wait(SETTLED)
  // Within this test the name means the vacation's dates and hides the status `rest`.
  const rest = { restStartDate: today, restFinishDate: addDays(today, 3) }
  store.dispatch(userProfileFetched(profile.copyWith(rest)))
  await expect.poll(() => rowOf(id).status).toBe(inactive)
  store.dispatch(userProfileFetched(profile))
  await expect.poll(() => rowOf(id).status).toBe(empty)
})

test('another week loads even right after the very first result', async () => {
  // No wait separates the new profile from the change of week, because this close timing is what
  // the test is about.
  store.dispatch(userProfileFetched(profile.copyWith({ startedAt: new Date() })))
  showPastDay()
  await expect
    .poll(() => store.getState().trafficLight.trafficLights.map(({ id }) => id))
    .toContain(PAST)
})

describe('the diary', () => {
  const diaryOn = (day: string) =>
    store.getState().dailyRetrospect.dailyRetrospects.find(({ id }) => id === day)

  test('adds answers written offline to the stored ones, after a restart', async () => {
    // The device has not loaded this diary, so the edit below starts from a copy without 'Soup'.
    await at(`daily_retrospects/${PAST}`).set(diaryOf(profile.userUid, PAST, 'Soup', false).data())
    await goOffline()
    showPastDay()
    await expect.poll(() => diaryOn(PAST)).toBeDefined()
    const before = diaryOn(PAST)!
    const [first, ...others] = before.items
    const after = before.copyWith({ items: [{ ...first, contents: 'Calm' }, ...others] })
    // Not awaited, because the save cannot be confirmed offline. The next line shows that the
    // store changes at once, before the promise settles.
    void editDiary(store, { before, after })
    expect(diaryOn(PAST)?.items[0].contents).toBe('Calm')
    await restart()
    await goOnline()
    // The two texts answer the same question, yet both survive: the stored item comes first and
    // the offline one is added after it.
    await expect
      .poll(async () => (await stored(`daily_retrospects/${PAST}`))?.items)
      .toMatchObject([{ contents: 'Soup' }, { contents: 'Calm' }])
  })

  test('stays deleted if deleted elsewhere, except for text written since', async () => {
    const erased = diaryOf(profile.userUid, PAST, 'Soup', false)
    const document = at(`daily_retrospects/${PAST}`)
    await document.set(erased.data())
    showPastDay()
    await expect.poll(() => diaryOn(PAST)?.items[0]?.contents).toBe('Soup')
    await goOffline()
    const before = diaryOn(PAST)!
    const [first, ...others] = before.items
    const after = before.copyWith({ items: [{ ...first, contents: 'Soup and rice' }, ...others] })
    void editDiary(store, { before, after })
    expect(diaryOn(PAST)?.items[0].contents).toBe('Soup and rice')
    // Deleted on the server while the device holds an unsent edit of the same answer.
    await document.delete()
    await goOnline()
    // Of 'Soup and rice', the part 'Soup' was in the deleted diary and stays deleted. Only the
    // words added since remain.
    await expect.poll(() => diaryOn(PAST)?.items[0].contents).toBe('and rice')
  })

  test('is not counted if the cloud refuses it, and its text is sent with the next save', async () => {
    await expect.poll(() => diaryOn(TODAY)).toBeDefined()
    // Reads the diary anew for each answer, so the second save also contains the text of the
    // first. Inside the map callback, `at` is the item's index and not the helper for server
    // paths.
    const answer = (question: number, contents: string) => {
      const before = diaryOn(TODAY)!
      const items = before.items.map((item, at) => (at === question ? { ...item, contents } : item))
      const after = before.copyWith({ items, isAppliedInStatisticsRetrospectCount: true })
      return editDiary(store, { before, after })
    }
    const readCount = async () => (await stored('statistics/dailyRetrospectCount'))?.value
    // Only the next call throws. Later calls run the real method, so the second save goes through.
    vi.spyOn(DailyRetrospect.prototype, 'publicData').mockImplementationOnce(() => {
      throw new Error('refused')
    })
    expect(await answer(0, 'Refused')).toBe(false)
    await wait(SETTLED)
    expect(await readCount()).toBeUndefined()
    // The refused text stays in the store, from where the next save picks it up.
    expect(diaryOn(TODAY)?.items[0].contents).toBe('Refused')

    expect(await answer(1, 'Taken')).toBe(true)
    const { items } = (await stored(`daily_retrospects/${TODAY}`))!
    expect(items).toMatchObject([{ contents: 'Refused' }, { contents: 'Taken' }, { contents: '' }])
    // Two answers were given, but the count is 1, since the refused save added nothing.
    await expect.poll(readCount).toBe(1)
  })

  test('shows no default questions offline, and its own once the cloud answers', async () => {
    // The new user has nothing cached on this device. The profile is replaced before the template
    // is written, because the path depends on it, and the network goes off last so that signing up
    // still works.
    await restart(async () => {
      profile = profile.copyWith({ userUid: (await signUp()).uid })
      await at('daily_retrospect_templates/own').set(
        createDefaultDiaryTemplate(profile.userUid).data(),
      )
      await goOffline()
    })
    await wait(SETTLED)
    // Null means that the questions are not known yet. Default questions here would hide that the
    // user has others.
    expect(store.getState().dailyRetrospect.dailyRetrospectTemplate).toBeNull()
    await goOnline()
    await expect
      .poll(() => store.getState().dailyRetrospect.dailyRetrospectTemplate?.id)
      .toBe('own')
  })
})

test('if the questions change twice, the listener does not undo the second change', async () => {
  const held = () => store.getState().dailyRetrospect.dailyRetrospectTemplate
  await expect.poll(() => held()?.id).toBeTruthy()
  const counts = new Set<number | undefined>()
  const dropOne = () => {
    const before = held()!
    const after = before.copyWith({ items: before.items.slice(1) })
    store.dispatch(dailyRetrospectTemplateFetched(after))
    return core.dailyRetrospectTemplate.edit({ before, after })
  }
  // Neither edit waits for the other, but each updates the store before it saves. With three
  // questions, the first leaves two and the second starts from those and leaves one.
  const writes = [dropOne(), dropOne()]
  // Subscribed after both edits are in the store, so a count of 2 from here on can only be the
  // first edit coming back.
  store.subscribe(() => counts.add(held()?.items.length))
  await Promise.all(writes)

  // Changes from another device still arrive, even if its clock is behind.
  await at(`daily_retrospect_templates/${held()!.id}`).update({ items: [], updatedAt: past })
  await expect.poll(() => held()?.items).toEqual([])
  expect(counts).not.toContain(2)
})

describe('a form that is open while another device saves changes', () => {
  const loadAnew = () => store.dispatch(isAppForegroundUpdated(true))

  test('keeps the note and the result from the other device', async () => {
    const id = await addRoutine()
    // Stands for the copy a form holds. It stays as it is while the store's row moves on.
    const opened = rowOf(id)
    const day = recordOf(profile.userUid, id, TODAY, { status: rest, longMemo: 'tablet' })
    await changeElsewhere(dayOf(id), day.data())
    loadAnew()
    await expect.poll(() => rowOf(id)).toMatchObject({ status: rest, longMemo: 'tablet' })
    // The form opened without a memo, so 'phone' is new text. It joins 'tablet' on a line of its
    // own, and the status from the other device stays.
    store.dispatch(homeTableInfoRecordMemoSuccess({ opened, memos: { longMemo: 'phone' } }))
    const both = { status: rest, longMemo: 'tablet\nphone' }
    expect(rowOf(id)).toMatchObject(both)
    await expect.poll(() => stored(dayOf(id))).toMatchObject(both)
  })

  test('keeps new values from the other device in unchanged fields', async () => {
    const id = await addRoutine({ routineVariant: RoutineVariant.Emotion })
    const check = { currentScore: 5, customMemo: 'slept', currentEmotions: ['calm'] }
    store.dispatch(homeTableInfoConditionCheckSuccess({ opened: rowOf(id), ...check }))
    await expect.poll(() => stored(dayOf(id))).toMatchObject({ longMemo: 'slept' })
    // Taken after the first check is stored, so this copy already has the score, the memo 'slept'
    // and the emotion 'calm'.
    const opened = rowOf(id)
    await changeElsewhere(dayOf(id), { shortMemo: '3', longMemo: 'slept\nran' })
    loadAnew()
    await expect.poll(() => rowOf(id).shortMemo).toBe('3')
    // Only the emotions differ from the opened copy. Score and memo are sent with their old
    // values, 5 and 'slept', and must not replace '3' and 'slept\nran'.
    const edited = { ...check, currentEmotions: ['proud'] }
    store.dispatch(homeTableInfoConditionCheckSuccess({ opened, ...edited }))
    const all = { shortMemo: '3', longMemo: 'slept\nran', emotions: ['proud'] }
    expect(rowOf(id)).toMatchObject(all)
    await expect.poll(() => stored(dayOf(id))).toMatchObject(all)
  })
})
