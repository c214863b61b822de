import { beforeEach, expect, test } from 'vitest'
import { addDays, firstDay, formatDateId, startOfDay } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import { type Todo, TodoStatus } from '#/domain/home-table/todo'
import { getVacationRecords } from '#/domain/routines/paused-days'
import { unrecordedDay } from '#/domain/routines/routine-days'
import type { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'
import { sampleRoutine, sampleTodo, sampleVersion } from '#/domain/testing/samples'
import { database, disableNetwork, enableNetwork } from '#/platform/documents'
import { core } from './core'
import { serverDatabase, signUp } from './testing/people'

const { success, empty } = TodoStatus
const date = startOfDay(new Date())
const minutes = (count: number) => new Date(Date.now() + count * 60_000)

test("a habit's name that was changed back offline was never changed", async () => {
  const { uid: userUid } = await signUp()
  await core.routine.set(sampleRoutine({ userUid }))
  const version = await core.routineRecordTemplate.set(sampleVersion({ userUid, title: 'Run' }))
  await disableNetwork(database)
  const rename = (title: string, seen: RoutineRecordTemplate) => {
    const edited = seen.copyWith({ title })
    const days = { from: firstDay(), to: addDays(date, 3650) }
    return core.routineRecordTemplate.edit({ edited, changed: ['title'], seen: [seen], ...days })
  }
  const taken = [rename('Jog', version), rename('Run', version.copyWith({ title: 'Jog' }))]
  const path = `users/${userUid}/routines/water/private_routine_record_templates/${version.id}`
  await serverDatabase().doc(path).update({ title: 'Run far' })
  await enableNetwork(database)
  expect(await Promise.all(taken)).toEqual([true, true])
  expect((await serverDatabase().doc(path).get()).get('title')).toBe('Run far')
})

test('a tick on a paused day counts although another device has resumed the habit before it came', async () => {
  const { uid: userUid } = await signUp()
  const day = addDays(date, -1)
  const paused = await core.routine.set(sampleRoutine({ userUid, vacationStartDate: day }))
  const version = sampleVersion({ userUid })
  const seen = unrecordedDay(paused, version, day)
  await disableNetwork(database)
  const done = seen.copyWith({ status: RoutineRecordStatus.success })
  const isTaken = core.routineRecord.edit(seen, done, [])
  const excused = getVacationRecords(paused, version, minutes(1))[0]!
  const [closed, open] = ['private_routine_records', 'routine_records'].map(name =>
    serverDatabase().doc(`users/${userUid}/routines/water/${name}/${formatDateId(day)}`),
  )
  for (const copy of [closed!, open!]) await copy.set(excused.data())
  await enableNetwork(database)
  expect(await isTaken).toBe(true)
  expect((await closed!.get()).get('status')).toBe(done.status)
})

let todo: Todo
beforeEach(async () => {
  const { uid: userUid } = await signUp()
  todo = await core.todo.set(sampleTodo({ userUid, date, title: 'Milk', status: empty }))
})

type Step = Partial<Pick<Todo, 'title' | 'status'>>

test.each<[string, here: Step[], elsewhere: Step & { updatedAt: Date }, expected: Step]>([
  [
    'a tick that was taken back was never done',
    [{ status: success }, { status: empty }],
    { status: success, updatedAt: minutes(-1) },
    { status: success },
  ],
  [
    'a title that was changed back was never changed',
    [{ title: 'Bread' }, { title: 'Milk' }],
    { title: 'Eggs', updatedAt: minutes(-1) },
    { title: 'Eggs' },
  ],
  [
    'what only one has changed stays',
    [{ status: success }],
    { title: 'Eggs', updatedAt: minutes(1) },
    { title: 'Eggs', status: success },
  ],
  [
    'of two changes the later one holds',
    [{ title: 'Bread', status: success }],
    { title: 'Eggs', updatedAt: minutes(1) },
    { title: 'Eggs', status: success },
  ],
])('offline, beside another device: %s', async (_name, here, elsewhere, expected) => {
  await disableNetwork(database)
  let seen = todo
  const taken = here.map(step => {
    const before = seen
    seen = seen.copyWith(step)
    return core.todo.edit(before, seen, [])
  })
  const list = async () => (await core.todo.list({ userUid: todo.userUid, dateGte: date }))[0]
  expect(await list()).toMatchObject({ title: seen.title, status: seen.status })
  const stored = serverDatabase().doc(`users/${todo.userUid}/private_todos/${todo.id}`)
  await stored.update(elsewhere)
  await enableNetwork(database)
  expect(await Promise.all(taken)).not.toContain(false)
  await core.todo.untilSent()
  expect((await stored.get()).data()).toMatchObject(expected)
  expect(await list()).toMatchObject(expected)
})
