/*
 * Checks what becomes of offline edits to habits, goals and to-dos when the stored documents
 * change in the meantime. Most tests sign up, store something, cut the client's network, edit,
 * write through `serverDatabase()` as another device would, then reconnect and look at the result.
 * The promise of an offline edit is kept and awaited after the network is back, because the cloud
 * has to answer first. The `beforeEach` further down also runs for the tests above it, which then
 * sign up an account of their own.
 */
import { beforeEach, expect, test } from 'vitest'
import { addDays, firstDay, formatDateId, startOfDay } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import { type Todo, TodoStatus } from '#/domain/home-table/todo'
import { Goal } from '#/domain/routines/goal'
import { getVacationRecords } from '#/domain/routines/paused-days'
import { unrecordedDay } from '#/domain/routines/routine-days'
import { sampleRoutine, sampleTodo, sampleVersion } from '#/domain/testing/samples'
import { database, disableNetwork, enableNetwork } from '#/platform/documents'
import { kvStorage } from '#/platform/storage'
import { core } from './core'
import { clearDeviceStorage } from './left-documents'
import { canLeaveEdits } from './optimistic-edits'
import { become, serverDatabase, signUp } from './testing/people'

const { success, empty } = TodoStatus
const date = startOfDay(new Date())
/**
 * Positive counts lie in the future: `minutes(1)` dates a foreign change after an edit made now,
 * `minutes(-1)` before it.
 */
const minutes = (count: number) => new Date(Date.now() + count * 60_000)

// The stored name is Run and the tablet writes "Run far". In the first case Run → Jog → Run
// cancels out, so the tablet's name stays although it is a minute older. In the second, Jog is a
// real change but loses to a name that is a minute newer.
test.each([
  ['has no effect if it was undone', ['Jog', 'Run'], -1],
  ['loses to a later change on another device', ['Jog'], 1],
])("an offline change of a habit's name %s", async (_name, titles, later) => {
  const { uid: userUid } = await signUp()
  await core.routine.set(sampleRoutine({ userUid }))
  let seen = await core.routineRecordTemplate.set(sampleVersion({ userUid, title: 'Run' }))
  await disableNetwork(database)
  const taken = titles.map(title => {
    const edited = seen.copyWith({ title })
    const days = { from: firstDay(), to: addDays(date, 3650) }
    const isTaken = core.routineRecordTemplate.edit({
      edited,
      changed: ['title'],
      seen: [seen],
      ...days,
    })
    // The next edit must start from this one, or Jog → Run would not be a chain that undoes
    // itself.
    seen = edited
    return isTaken
  })
  const path = `users/${userUid}/routines/water/private_routine_record_templates/${seen.id}`
  // The stamp joins a device name and a time in milliseconds; the unary plus turns the date into
  // that number.
  const lastEdits = `tablet:${+minutes(later)}`
  await serverDatabase().doc(path).update({ title: 'Run far', lastEdits })
  await enableNetwork(database)
  // An edit that has lost to a newer one still counts as accepted, so the stored name has to be
  // checked separately.
  expect(await Promise.all(taken)).not.toContain(false)
  expect((await serverDatabase().doc(path).get()).get('title')).toBe('Run far')
})

// The first version is secret from the start, the second begins today without that setting. Making
// the second secret for all days has to hide both, whether the tablet's new name is older than the
// edit (-1) or newer (1).
test.each([
  ['after another offline change', [{ highlightColor: '#FFEDED' }, { isSecret: true }], -1],
  ['while another device renames it', [{ isSecret: true }], 1],
])('a partly private habit becomes private on all days: %s', async (_name, saves, later) => {
  const { uid: userUid } = await signUp()
  await core.routine.set(sampleRoutine({ userUid }))
  const versions = [
    sampleVersion({ userUid, isSecret: true }),
    sampleVersion({ userUid, title: 'Run', validAfter: date }),
  ]
  let seen = await Promise.all(versions.map(version => core.routineRecordTemplate.set(version)))
  await disableNetwork(database)
  const taken = saves.map(changes => {
    const days = { from: firstDay(), to: addDays(date, 3650) }
    const edited = seen[1]!.copyWith(changes)
    // `edit` has to take the old list before the next line replaces it, since `seen` stands for
    // what the user saw before saving.
    const edit = { edited, changed: Object.keys(changes), seen, ...days }
    seen = seen.map(version => version.copyWith(changes))
    return core.routineRecordTemplate.edit(edit)
  })
  const routine = serverDatabase().doc(`users/${userUid}/routines/water`)
  const today = routine.collection('private_routine_record_templates').doc(seen[1]!.id)
  await today.update({ title: 'Run far', lastEdits: `tablet:${+minutes(later)}` })
  await enableNetwork(database)
  expect(await Promise.all(taken)).not.toContain(false)
  const { docs } = await routine.collection('routine_record_templates').get()
  // The public collection still has a document for both versions, but neither the old titles nor
  // the tablet's "Run far" may appear there.
  expect(docs.map(version => version.get('title'))).toEqual(['', ''])
})

test('a habit with years of settings can be made private for all days', async () => {
  const { uid: userUid } = await signUp()
  await core.routine.set(sampleRoutine({ userUid }))
  // Index 0 is valid from the first day, index 1 from yesterday and index 259 from 259 days ago.
  // The titles alternate between "Run 0" and "Run 1", so neighbouring versions differ.
  const seen = Array.from({ length: 260 }, (_, index) =>
    sampleVersion({
      userUid,
      title: `Run ${index % 2}`,
      validAfter: index ? addDays(date, -index) : firstDay(),
    }),
  )
  // The versions are written to the private collection alone, in one batch. The 260 public copies
  // expected at the end must therefore come from the edit.
  const routine = serverDatabase().doc(`users/${userUid}/routines/water`)
  const batch = serverDatabase().batch()
  for (const version of seen)
    batch.set(
      routine.collection('private_routine_record_templates').doc(version.generateId()),
      version.data(),
    )
  await batch.commit()
  const edited = seen[1]!.copyWith({ isSecret: true })
  const days = { from: firstDay(), to: addDays(date, 3650) }
  const edit = { edited, changed: ['isSecret'], seen, ...days }
  expect(await core.routineRecordTemplate.edit(edit)).toBe(true)
  const { docs } = await routine.collection('routine_record_templates').get()
  expect(docs.map(version => version.get('title'))).toEqual(seen.map(() => ''))
})

test('a late pause does not affect a habit that was resumed on another device since', async () => {
  const { uid: userUid } = await signUp()
  const paused = sampleRoutine({ userUid, vacationStartDate: date })
  // The habit is stored without the pause, while `paused` keeps it for the offline update below.
  await core.routine.set(paused.copyWith({ vacationStartDate: null }))
  await disableNetwork(database)
  const isTaken = core.routine.update(paused, ['vacationStartDate'])
  const stored = serverDatabase().doc(`users/${userUid}/routines/water`)
  await stored.update({ vacationStartDate: null, lifetimeSetAt: minutes(1) })
  await enableNetwork(database)
  // Unlike a name that loses, a late pause is refused: the habit was resumed a minute after it, so
  // the update resolves to false.
  expect(await isTaken).toBe(false)
  expect((await stored.get()).get('vacationStartDate')).toBeNull()
})

test('a habit that was paused on a device with a fast clock can be resumed immediately', async () => {
  const { uid: userUid } = await signUp()
  const routine = sampleRoutine({ userUid })
  await core.routine.set(routine)
  const stored = serverDatabase().doc(`users/${userUid}/routines/water`)
  // The pause is dated an hour ahead. Judged by time alone, a change made now would look older and
  // lose.
  await stored.update({ vacationStartDate: date, lifetimeSetAt: minutes(60) })
  const paused = (await core.routine.find(userUid, 'water'))!
  // Every change starts from the same old copy.
  for (const vacationStartDate of [null, date, null]) {
    const changed = paused.copyWith({ vacationStartDate })
    expect(await core.routine.update(changed, ['vacationStartDate'])).toBe(true)
  }
  expect((await stored.get()).get('vacationStartDate')).toBeNull()
})

test("another device's name for a goal wins over an undone or an earlier change", async () => {
  const { uid: userUid } = await signUp()
  const now = new Date()
  // In the first round Marathon → Poem → Marathon cancels out, so even an older Triathlon stays.
  // In the second, Poem loses to a Triathlon dated a minute later.
  for (const [titles, later] of [
    [['Poem', 'Marathon'], -1],
    [['Poem'], 1],
  ] as const) {
    const goals: Goal[] = []
    // `splice` replaces the contents in place, so `goals` follows the listener without being
    // reassigned.
    const stop = core.goal.onList(found => void goals.splice(0, 9, ...found), { userUid })
    core.goal.set(new Goal({ userUid, title: 'Marathon', createdAt: now, updatedAt: now }))
    await expect.poll(() => goals.length).toBe(1)
    const id = goals[0]!.id
    const stored = serverDatabase().doc(`users/${userUid}/goals/${id}`)
    // The listener can report the new goal from the local cache before the server has it. Going
    // offline too early would leave no document for the update below.
    await expect.poll(async () => (await stored.get()).exists).toBe(true)
    await disableNetwork(database)
    let before = goals[0]!
    const taken = titles.map(title => {
      const after = before.copyWith({ title, updatedAt: new Date() })
      const isTaken = core.goal.edit({ before, after })
      before = after
      return isTaken
    })
    await stored.update({ title: 'Triathlon', updatedAt: minutes(later) })
    await enableNetwork(database)
    expect(await Promise.all(taken)).not.toContain(false)
    expect((await stored.get()).get('title')).toBe('Triathlon')
    // Both rounds use the same account. Unless the goal is deleted, the next round would list two
    // goals and wait in vain for a length of 1.
    stop()
    await stored.delete()
  }
})

test('a late tick on a paused day counts, even if another device has resumed the habit', async () => {
  const { uid: userUid } = await signUp()
  const day = addDays(date, -1)
  const paused = await core.routine.set(sampleRoutine({ userUid, vacationStartDate: day }))
  const version = sampleVersion({ userUid })
  const seen = unrecordedDay(paused, version, day)
  await disableNetwork(database)
  const done = seen.copyWith({ status: RoutineRecordStatus.success })
  const isTaken = core.routineRecord.edit(seen, done, [])
  // This is the record of a paused day, as the other device would leave it on resuming. It goes
  // into both the private and the public copy, and the tick still has to replace it.
  const excused = getVacationRecords(paused, version, minutes(1))[0]!
  const [closed, open] = ['private_routine_records', 'routine_records'].map(name =>
    serverDatabase().doc(`users/${userUid}/routines/water/${name}/${formatDateId(day)}`),
  )
  for (const copy of [closed!, open!]) await copy.set(excused.data())
  await enableNetwork(database)
  expect(await isTaken).toBe(true)
  expect((await closed!.get()).get('status')).toBe(done.status)
})

test('after an offline sign-out, unsent ticks stay on the device, but no texts', async () => {
  const kim = await signUp()
  const userUid = kim.uid
  const routine = await core.routine.set(sampleRoutine({ userUid }))
  const version = sampleVersion({ userUid, title: 'Dentist', isSecret: true })
  await core.routineRecordTemplate.set(version)
  const [today, yesterday] = [date, addDays(date, -1)].map(day =>
    unrecordedDay(routine, version, day),
  )
  // Today gets a note in the cloud and yesterday has no record yet, so the test covers both a
  // stored and a new day.
  const noted = await core.routineRecord.set(today!.copyWith({ longMemo: 'It hurt' }))
  await disableNetwork(database)
  const status = RoutineRecordStatus.success
  // The promises are dropped on purpose: the user signs out before the cloud can answer.
  for (const seen of [noted, yesterday!])
    void core.routineRecord.edit(seen, seen.copyWith({ status }), ['longMemo'])
  expect(canLeaveEdits()).toBe(true)
  clearDeviceStorage()
  // The edits that are left are joined into one string, so that a single search covers both. The
  // status must be in it, the title and the note must not.
  const left = kvStorage.keys('RoutineRecordRepository.edit').map(kvStorage.getString).join()
  expect(left).toContain(status)
  expect(left).not.toMatch(/Dentist|hurt/)
  await core.auth.signOut()

  await enableNetwork(database)
  await become(kim)
  // Signing in again as the same person lets the remaining ticks go out; the stored days are read
  // after that.
  await core.routineRecord.untilSent()
  const days = serverDatabase().collection(
    `users/${userUid}/routines/water/private_routine_records`,
  )
  const listStored = async () => (await days.get()).docs.map(day => day.data())
  // Yesterday comes first, with an empty note. The title and today's note were not in the edits
  // left on the device, so sending the ticks must not blank them.
  await expect.poll(listStored).toMatchObject([
    { status, title: 'Dentist', longMemo: '' },
    { status, title: 'Dentist', longMemo: 'It hurt' },
  ])
})

let todo: Todo
// A new account for each test keeps the lists and documents of one test out of the next.
beforeEach(async () => {
  const { uid: userUid } = await signUp()
  todo = await core.todo.set(sampleTodo({ userUid, date, title: 'Milk', status: empty }))
})

test.each<[string, Partial<Todo>, boolean]>([
  ['a tick can stay', { status: success }, true],
  ['a new name cannot stay', { title: 'Bread' }, false],
  ['a change to private cannot stay', { isSecret: true }, false],
])('after an offline sign-out, %s on the device', async (_name, changes, canStay) => {
  await disableNetwork(database)
  const isTaken = core.todo.edit(todo, todo.copyWith(changes), [])
  // This has to be asked while offline, when the edit is still waiting. After reconnecting, the
  // edit is accepted in all three cases, including those that could not stay.
  expect(canLeaveEdits()).toBe(canStay)
  await enableNetwork(database)
  expect(await isTaken).toBe(true)
})

test('a note in a secret to-do stays secret, even if another device has made the to-do public', async () => {
  const secret = await core.todo.set(todo.copyWith({ isSecret: true }))
  await disableNetwork(database)
  const isTaken = core.todo.edit(secret, secret.copyWith({ longMemo: 'For Ann' }), ['longMemo'])
  const [closed, open] = ['private_todos', 'todos'].map(name =>
    serverDatabase().doc(`users/${todo.userUid}/${name}/${todo.id}`),
  )
  // The change to public is a minute newer than the note, yet it must not win, because that would
  // reveal a text written while the to-do was secret.
  for (const copy of [closed!, open!]) await copy.update({ isSecret: false, updatedAt: minutes(1) })
  await enableNetwork(database)
  expect(await isTaken).toBe(true)
  expect((await closed!.get()).data()).toMatchObject({ isSecret: true, longMemo: 'For Ann' })
  expect((await open!.get()).get('longMemo')).toBe('')
})

test('a secret note stays secret if another device makes the to-do public without knowing it', async () => {
  const secret = await core.todo.set(todo.copyWith({ isSecret: true }))
  await disableNetwork(database)
  // Here the roles are swapped: this device makes the to-do public, and its copy lacks the note
  // that the other device added a minute earlier.
  const isTaken = core.todo.edit(secret, secret.copyWith({ isSecret: false }), ['longMemo'])
  const [closed, open] = ['private_todos', 'todos'].map(name =>
    serverDatabase().doc(`users/${todo.userUid}/${name}/${todo.id}`),
  )
  await closed!.update({ longMemo: 'For Ann', updatedAt: minutes(-1) })
  await enableNetwork(database)
  expect(await isTaken).toBe(true)
  // The edit is accepted, but the to-do stays secret because of the note. The public copy must not
  // show the text either.
  expect((await closed!.get()).data()).toMatchObject({ isSecret: true, longMemo: 'For Ann' })
  expect((await open!.get()).get('longMemo')).toBe('')
})

type Step = Partial<Pick<Todo, 'title' | 'status'>>

// Fields are settled one by one. In the last case both devices change the title, and Eggs wins as
// it is a minute newer; the status was changed here alone, so the tick survives. In the first two
// cases the steps cancel out, so even an older foreign value stays. The times are fixed when the
// file loads, not when a case starts.
test.each<[string, here: Step[], elsewhere: Step & { updatedAt: Date }, expected: Step]>([
  [
    'an undone tick has no effect',
    [{ status: success }, { status: empty }],
    { status: success, updatedAt: minutes(-1) },
    { status: success },
  ],
  [
    'an undone change of the title has no effect',
    [{ title: 'Bread' }, { title: 'Milk' }],
    { title: 'Eggs', updatedAt: minutes(-1) },
    { title: 'Eggs' },
  ],
  [
    'changes of different fields are merged',
    [{ status: success }],
    { title: 'Eggs', updatedAt: minutes(1) },
    { title: 'Eggs', status: success },
  ],
  [
    'the later change of the same field wins',
    [{ title: 'Bread', status: success }],
    { title: 'Eggs', updatedAt: minutes(1) },
    { title: 'Eggs', status: success },
  ],
])('with offline edits and another device, %s', async (_name, here, elsewhere, expected) => {
  await disableNetwork(database)
  let seen = todo
  const taken = here.map(step => {
    // Each step is sent with the state that the step before it left, as if the user had tapped
    // twice.
    const before = seen
    seen = seen.copyWith(step)
    return core.todo.edit(before, seen, [])
  })
  const list = async () => (await core.todo.list({ userUid: todo.userUid, dateGte: date }))[0]
  // The list has to show the waiting edits while the device is still offline.
  expect(await list()).toMatchObject({ title: seen.title, status: seen.status })
  const stored = serverDatabase().doc(`users/${todo.userUid}/private_todos/${todo.id}`)
  await stored.update(elsewhere)
  await enableNetwork(database)
  expect(await Promise.all(taken)).not.toContain(false)
  await core.todo.untilSent()
  expect((await stored.get()).data()).toMatchObject(expected)
  // Once the edits are sent, the client's own list must agree with the server, with no waiting
  // edit laid over it.
  expect(await list()).toMatchObject(expected)
})
