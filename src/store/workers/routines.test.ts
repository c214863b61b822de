/*
 * These tests run the routine workers in a store and compare what it shows with what the
 * repositories hold. Most open a store, wait for the week to load, dispatch the actions a screen
 * would send, and then check both sides. Other devices are played by writing to the repositories
 * or the server behind the store's back, and a restart by opening a second store for the same
 * user. Checks without a poll are deliberate: the change has to be visible as soon as dispatch
 * returns.
 */
import { expect, test, vi } from 'vitest'
import { type Answer, asAnswer } from '#/data/answers'
import { core } from '#/data/core'
import { serverDatabase } from '#/data/testing/people'
import { addDays, formatDateId } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import type { UserProfile } from '#/domain/people/user-profile'
import type { Routine } from '#/domain/routines/routine'
import type { RoutineRecord } from '#/domain/routines/routine-record'
import { RoutineVariant } from '#/domain/routines/routine-variant'
import { database, waitForPendingWrites } from '#/platform/documents'
import { kvStorage } from '#/platform/storage'
import {
  ROUTINE_RECORD_TEMPLATES_STORAGE_KEY,
  ROUTINE_RECORDS_STORAGE_KEY,
  ROUTINES_STORAGE_KEY,
} from '#/store/cache-keys'
import type { AppStore } from '#/store/create-store'
import { homeWeekStartDateChanged, refreshingHomeData } from '#/store/slices/home'
import {
  routineChunkCreated,
  routineCreated,
  routineFinished,
  routineMembersEnded,
  routineUpdated,
  routineVacationFinished,
  serializedRoutinesFetched,
} from '#/store/slices/routine'
import {
  routineRecordUpdated,
  serializedRoutineRecordsFetched,
} from '#/store/slices/routine-record'
import {
  routineRecordTemplateUpdated,
  serializedRoutineRecordTemplatesFetched,
} from '#/store/slices/routine-record-template'
import { todoCreated, todoUpdated } from '#/store/slices/todo'
import { userProfileCleared, userProfileFetched } from '#/store/slices/user'
import { newRoutine, newTodo, openStore, openStoreOf, today } from '#/store/testing/open-store'
import { isWeekConfirmed } from '#/store/week/sync-state'

const { empty, skip, success, vacation } = RoutineRecordStatus

const routinesOf = (store: AppStore) => store.getState().routine.routines
/**
 * Finds the title that applies on a day: the last version that became valid on that day or
 * earlier. This relies on versions being sorted by validAfter, oldest first.
 */
const titleOf = (store: AppStore, id: string, date = today) =>
  store
    .getState()
    .routineRecordTemplate.routineRecordTemplates[id]?.findLast(
      ({ validAfter }) => validAfter <= date,
    )?.title
/**
 * Fails if the routine has no list yet, so the routine must have been created and its week
 * computed before.
 */
const recordOf = (store: AppStore, id: string, date = today): RoutineRecord =>
  store
    .getState()
    .routineRecord.routineRecords[id].find(record => record.date.getTime() === date.getTime())!

/** Loads the week again, after Home's own load. */
async function load(store: AppStore) {
  const isLoaded = () => isWeekConfirmed(store.getState())
  // The store loads by itself after opening. Waiting for that first keeps the two loads apart.
  await expect.poll(isLoaded).toBe(true)
  store.dispatch(refreshingHomeData())
  // The refresh has to withdraw the confirmation at once. Otherwise the next poll could pass on
  // the old one, before anything was loaded.
  expect(isLoaded()).toBe(false)
  await expect.poll(isLoaded).toBe(true)
}

/**
 * Starts from the epoch, so records from before the current week are included.
 */
const storedRecords = ({ userUid }: UserProfile, routineId: string) =>
  core.routineRecord.listByRoutineId({ userUid, routineId, dateGte: new Date(0) })

test('quick taps all show immediately and are all saved, even if the app closes right then', async () => {
  const { profile, store } = await openStore()
  await load(store)
  const payloads = [1, 2, 3].map(() => newRoutine(profile.userUid))
  store.dispatch(routineChunkCreated(payloads))
  const ids = payloads.map(({ id }) => id)
  const statuses = () => ids.map(id => recordOf(store, id).status)
  // Reads the record at the time of the tap, so each tap builds on what is on screen.
  const tick = (id: string) =>
    store.dispatch(
      routineRecordUpdated({ record: recordOf(store, id).copyWith({ status: success }) }),
    )
  // New routines have a computed, empty record right away, although nothing has been recorded for
  // them.
  expect(statuses()).toEqual([empty, empty, empty])

  const [run, read, swim] = ids
  tick(run)
  tick(read)
  expect(statuses()).toEqual([success, success, empty])
  // The lists are compared by identity. A tap on one routine may replace only that routine's list,
  // so a row that did not change can be recognised by its unchanged object.
  const before = store.getState().routineRecord.routineRecords
  tick(swim)
  const after = store.getState().routineRecord.routineRecords
  expect(ids.filter(id => after[id] !== before[id])).toEqual([swim])

  // Stops all workers, like closing the app.
  store.dispatch(userProfileCleared())
  // The workers have stopped, so these records can only come from writes that had already begun
  // when the taps were handled.
  for (const id of ids)
    expect(await storedRecords(profile, id)).toMatchObject([{ status: success, date: today }])
  // The first recorded day also sets startedAt on the user, and that has to survive the closing
  // too.
  expect(await core.user.getById(profile.userUid)).toMatchObject({ startedAt: expect.any(Date) })
})

test('a tap that was cut off by the end of a session is not sent with the next edit', async () => {
  const { profile, store } = await openStore()
  await load(store)
  const { id } = newRoutine(profile.userUid)
  store.dispatch(routineCreated(newRoutine(profile.userUid, { id })))
  // Kept from before the tap, so that it can be written later as the other device's undo.
  const untouched = recordOf(store, id)
  const done = untouched.copyWith({ status: success })
  store.dispatch(routineRecordUpdated({ record: done }))
  // Ends the session while the tap's worker may still be waiting for its write.
  store.dispatch(userProfileCleared())

  // A second store in the same process shares the state that worker modules keep outside the
  // store, so leftovers of the first session would show up here.
  const next = openStoreOf(await core.user.getById(profile.userUid))
  await load(next)
  // Another device has undone the tap.
  await core.routineRecord.untilSent()
  // The tap's own write has to be through before this. If it landed later, it would bring the
  // success back.
  await core.routineRecord.set(untouched)
  const noted = recordOf(next, id).copyWith({ longMemo: 'Sunny' })
  // This store loaded before the undo, so the record may still carry the success. Only the memo
  // was edited, so only the memo may be saved, and the status has to stay empty.
  next.dispatch(routineRecordUpdated({ record: noted }))
  await expect
    .poll(() => storedRecords(profile, id))
    .toMatchObject([{ longMemo: 'Sunny', status: empty }])
})

test('after a restart, the cached state shows and can be tapped before the cloud answers', async () => {
  const { profile, store } = await openStore()
  await load(store)
  const [run, read] = [newRoutine(profile.userUid), newRoutine(profile.userUid, { title: 'Read' })]
  store.dispatch(routineChunkCreated([run, read]))
  store.dispatch(
    routineRecordUpdated({ record: recordOf(store, run.id).copyWith({ status: success }) }),
  )
  // The cache is written a little after the tap. The status value in the text shows that the tap
  // has reached it.
  await expect.poll(() => kvStorage.getString(ROUTINE_RECORDS_STORAGE_KEY)).toContain(success)

  const restarted = openStoreOf(store.getState().user.profile!)
  const cached = (key: string) => kvStorage.getString(key)!
  // The cached texts are restored while nothing waits for the store's own load, so the checks up
  // to the next load do not depend on an answer from the cloud.
  restarted.dispatch(serializedRoutinesFetched(cached(ROUTINES_STORAGE_KEY)))
  restarted.dispatch(
    serializedRoutineRecordTemplatesFetched(cached(ROUTINE_RECORD_TEMPLATES_STORAGE_KEY)),
  )
  restarted.dispatch(serializedRoutineRecordsFetched(cached(ROUTINE_RECORDS_STORAGE_KEY)))
  // The title comes from the cached versions, so this shows that they were restored and combined.
  expect(titleOf(restarted, read.id)).toBe('Read')
  // One success comes from the cache and this one from a tap before the load, so both ways of
  // losing a result are covered.
  restarted.dispatch(
    routineRecordUpdated({ record: recordOf(restarted, read.id).copyWith({ status: success }) }),
  )
  const statuses = () => [run, read].map(({ id }) => recordOf(restarted, id).status)
  expect(statuses()).toEqual([success, success])
  await load(restarted)
  expect(statuses()).toEqual([success, success])
  // The routines arrive from the cache and again from the load, and must not be held twice.
  expect(routinesOf(restarted)).toHaveLength(2)
})

test('an answer that is older than a tap does not undo it', async () => {
  const { profile, store } = await openStore()
  await load(store)
  const [over, gone, open] = [1, 2, 3].map(() => newRoutine(profile.userUid))
  store.dispatch(routineChunkCreated([over, gone, open]))
  const find = (id: string) => routinesOf(store).find(routine => routine.id === id)
  // Taken while all three routines are still open. It serves as the outdated answer below.
  const stale = routinesOf(store)

  // The promise runs its callback immediately, so this placeholder has been replaced by the real
  // resolver before it is called.
  let answer = (_routines: Answer<Routine>) => {}
  const pending = new Promise<Answer<Routine>>(resolve => (answer = resolve))
  const list = vi.spyOn(core.routine, 'listRunning').mockReturnValue(pending)
  store.dispatch(refreshingHomeData())
  // The request has to be out before the routines change. Otherwise the answer would not be older
  // than the changes.
  await expect.poll(() => list.mock.calls).toHaveLength(1)
  store.dispatch(routineFinished(find(over.id)!.copyWith({ finishDate: today })))
  // Deleting a group dispatches this. The edit of the order then deletes the stored routine.
  store.dispatch(routineMembersEnded({ routineIds: [gone.id], finishDate: null }))
  void core.routine.bulkDelete(profile.userUid, [gone.id])
  const late = newRoutine(profile.userUid)
  // Created while the load is waiting, so the outdated answer does not know this routine.
  store.dispatch(routineCreated(late))
  // The answer still lists all three routines as open. Taken as it is, it would reopen the
  // finished one, bring back the deleted one and lose the new one.
  answer(asAnswer(stale, true))

  const ids = [over.id, open.id, late.id].sort()
  const expectNow = () => {
    expect(
      routinesOf(store)
        .map(({ id }) => id)
        .sort(),
    ).toEqual(ids)
    expect(find(over.id)?.finishDate).toEqual(today)
  }
  // Polls every 5 milliseconds, so the check follows closely on the moment the answer has been
  // taken in.
  await expect.poll(() => isWeekConfirmed(store.getState()), { interval: 5 }).toBe(true)
  expectNow()
  vi.restoreAllMocks()
  // With the mock gone, the repository gives the answer, and the result has to be the same.
  await load(store)
  expectNow()
})

test("an edit of one day ends at midnight and renames that day's record only", async () => {
  const { profile, store } = await openStore()
  await load(store)
  const { id, ...payload } = newRoutine(profile.userUid, { title: 'Run' })
  store.dispatch(routineCreated({ id, ...payload }))
  const yesterday = addDays(today, -1)
  // Both records are copies of today's with another date and an id made from it. They go straight
  // to the repository, so yesterday has a result with the old title.
  await core.routineRecord.bulkSet(
    [today, yesterday].map(date =>
      recordOf(store, id).copyWith({ id: formatDateId(date), date, status: success }),
    ),
  )

  const currentTemplates = store.getState().routineRecordTemplate.routineRecordTemplates[id]
  // The edit starts and ends on the same day, so it needs a version for today and another that
  // takes over tomorrow.
  store.dispatch(
    routineRecordTemplateUpdated({
      currentTemplate: currentTemplates[0],
      currentTemplates,
      updateParams: { userUid: profile.userUid, title: 'Run far' },
      from: today,
      to: today,
    }),
  )
  // Read as days, these are yesterday, today and tomorrow. Read as versions, they are the first
  // one, the edit, and the one that restores the old title.
  const titles = ['Run', 'Run far', 'Run']
  expect([-1, 0, 1].map(days => titleOf(store, id, addDays(today, days)))).toEqual(titles)
  const versions = () =>
    core.routineRecordTemplate.list({ userUid: profile.userUid, routineId: id })
  expect((await versions()).map(({ title }) => title)).toEqual(titles)
  // Only today's record lies within the edit, so yesterday's keeps its title.
  await expect
    .poll(async () => (await storedRecords(profile, id)).map(({ title }) => title))
    .toEqual(['Run', 'Run far'])
})

test('a habit that is no longer done a number of times a week loses its skips, and past days stay green', async () => {
  const { profile, store } = await openStore()
  const { userUid } = profile
  const [first, yesterday] = [-20, -1].map(days => addDays(today, days))
  const times = { startedAt: first, createdAt: first }
  // Moves the user's start back 20 days, on the server and then in the store, so that yesterday
  // lies after the start.
  await serverDatabase().doc(`users/${userUid}`).update(times)
  store.dispatch(userProfileFetched(profile.copyWith(times)))
  // The week now begins six days ago, so yesterday and today are in the same week on any day the
  // test runs.
  store.dispatch(homeWeekStartDateChanged(addDays(today, -6)))
  await load(store)
  // Only the second routine has a number of times a week, so only its day can be skipped.
  const [run, read] = [newRoutine(userUid), newRoutine(userUid, { recurrenceTimes: 3 })]
  store.dispatch(routineChunkCreated([run, read]))
  for (const [{ id }, status] of [
    [run, success],
    [read, skip],
  ] as const)
    store.dispatch(
      routineRecordUpdated({ record: recordOf(store, id, yesterday).copyWith({ status }) }),
    )
  // Asks for a range of one day and gives undefined as long as no light is stored for it.
  const lightOn = async (date: Date) =>
    (await core.trafficLight.list({ userUid, dateGte: date, dateLte: date }))[0]
  // One success and one skipped day make yesterday green. This is the light that has to last.
  await expect.poll(() => lightOn(yesterday)).toMatchObject({ light: 'green' })

  const currentTemplates = store.getState().routineRecordTemplate.routineRecordTemplates[read.id]!
  store.dispatch(
    routineRecordTemplateUpdated({
      currentTemplate: currentTemplates[0]!,
      currentTemplates,
      updateParams: { userUid, recurrenceTimes: null, title: 'Read' },
      from: first,
      to: today,
    }),
  )
  // Yesterday lies in the shown week and in the edited range, so its skip is cleared and an empty
  // record remains.
  await expect.poll(() => storedRecords(profile, read.id)).toMatchObject([{ status: empty }])
  // Lights are computed together, shortly after a change.
  store.dispatch(
    routineRecordUpdated({ record: recordOf(store, run.id).copyWith({ status: success }) }),
  )
  // Today's light shows that lights have been computed since the edit. Without this wait, the next
  // check could pass merely because nothing had run yet.
  await expect.poll(() => lightOn(today)).toMatchObject({ successRecordCount: 1 })
  expect(await lightOn(yesterday)).toMatchObject({ light: 'green' })
})

test('a resumed routine keeps records of paused days, and the other paused days do not count', async () => {
  const { profile, store } = await openStore()
  await load(store)
  const payload = newRoutine(profile.userUid)
  store.dispatch(routineCreated(payload))
  const routineRecordTemplate = store.getState().routineRecordTemplate.rawRoutineRecordTemplates[0]
  const pausedOn = addDays(today, -3)
  const done = { id: formatDateId(pausedOn), date: pausedOn, status: success }
  // Written directly to the repository, as a result the user recorded on the first paused day.
  await core.routineRecord.set(recordOf(store, payload.id).copyWith(done))

  // The routine is not paused through the store. The payload alone says that the pause began three
  // days ago.
  const routine = routinesOf(store)[0].copyWith({ vacationStartDate: pausedOn })
  store.dispatch(routineVacationFinished({ routine, routineRecordTemplate }))
  // The three days before today are filled in. The first keeps its success, the other two become
  // vacation, and today gets no record because the routine is active again.
  await expect
    .poll(async () => (await storedRecords(profile, payload.id)).map(({ status }) => status))
    .toEqual([success, vacation, vacation])
  const [stored] = await core.routine.listAllByNullFinishDate(profile)
  expect(stored.vacationStartDate).toBeNull()
})

test('a count challenge ends with its last success and reopens if that is undone', async () => {
  const { profile, store } = await openStore()
  await load(store)
  const challenge = newRoutine(profile.userUid, {
    routineVariant: RoutineVariant.CountChallenge,
    goalCount: 2,
  })
  const other = newRoutine(profile.userUid)
  store.dispatch(routineChunkCreated([challenge, other]))
  // Yesterday's success is stored directly and counts as the first of two, so today's tap reaches
  // the goal.
  const day = addDays(today, -1)
  const done = { id: formatDateId(day), date: day, status: success }
  await core.routineRecord.set(recordOf(store, challenge.id).copyWith(done))
  for (const { id } of [challenge, other])
    store.dispatch(
      routineRecordUpdated({ record: recordOf(store, id).copyWith({ status: success }) }),
    )

  // The finish date is tomorrow and not today, so today's last success still belongs to the
  // challenge.
  await expect
    .poll(() => store.getState().routine.completedChallenge)
    .toMatchObject({ successCount: 2, routine: { finishDate: addDays(today, 1) } })
  const find = () => routinesOf(store).find(({ id }) => id === challenge.id)
  // The finished challenge stays in the list, so its last record can still be seen and undone.
  expect(find()).toMatchObject({ successCount: 2, finishDate: addDays(today, 1) })
  expect(recordOf(store, challenge.id).status).toBe(success)

  const undone = recordOf(store, challenge.id).copyWith({ status: empty })
  store.dispatch(routineRecordUpdated({ record: undone }))
  // Undoing today leaves yesterday's success, so the count falls from 2 to 1 and the finish date
  // is taken back.
  await expect.poll(find).toMatchObject({ successCount: 1, finishDate: null })
})

test('an item that was deleted elsewhere while its form was open is gone after saving', async () => {
  const { profile, store } = await openStore()
  await load(store)
  const { userUid } = profile
  store.dispatch(routineCreated(newRoutine(userUid, { id: 'run' })))
  store.dispatch(todoCreated(newTodo(userUid, 'milk')))
  const held = () => {
    const { routine, todo } = store.getState()
    return [...routine.routines, ...todo.todos].map(({ id }) => id)
  }
  expect(held()).toEqual(['run', 'milk'])
  // The new items have to be on the server before they are deleted there. A write that arrived
  // later would create them again.
  await waitForPendingWrites(database)
  const deleteElsewhere = (path: string) =>
    serverDatabase().doc(`users/${userUid}/${path}`).delete()

  // Holds on to both items as an open form would, so the edits below start from a state that is
  // already outdated.
  const [[routine], [todo]] = [routinesOf(store), store.getState().todo.todos]
  await deleteElsewhere('routines/run')
  // The second argument is the item before the edit, which tells the worker that this changes an
  // existing routine.
  store.dispatch(routineUpdated(routine!.copyWith({ goalCount: 5 }), routine))
  await expect.poll(held).toEqual(['milk'])
  for (const twins of ['todos', 'private_todos']) await deleteElsewhere(`${twins}/milk`)
  store.dispatch(todoUpdated(todo!.copyWith({ title: 'Oat milk' }), todo))
  await expect.poll(held).toEqual([])
})
