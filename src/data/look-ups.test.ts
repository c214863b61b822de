/*
 * Runs reads, counts, watches and deletions through `core` for two accounts: an owner who holds
 * all the data, and a stranger who looks at it. The accounts are created once, so whatever one
 * test stores for the owner is still there in the next. The tests write as the owner without
 * signing in first, so any test that switches accounts must switch back.
 */
import { beforeAll, expect, test } from 'vitest'
import { createDefaultDiaryTemplate } from '#/domain/diary/daily-retrospect'
import { Statistics, StatisticsName } from '#/domain/lights/statistics'
import { RoutineRetrospect } from '#/domain/routines/routine-retrospect'
import { localDay } from '#/domain/testing/time-zones'
import { core } from './core'
import { become, type Person, serverDatabase, signUp, writeAsServer } from './testing/people'
import { diaryOf, recordOf, routineOf, todoOf, versionOf } from './testing/samples'

let stranger: Person
let owner: Person
beforeAll(async () => {
  stranger = await signUp()
  owner = await signUp()
  await writeAsServer(`users/${owner.uid}`, { userUid: owner.uid })
})

const stamps = () => ({ userUid: owner.uid, createdAt: new Date(), updatedAt: new Date() })
/**
 * Asks the server database directly, so neither the client's cache nor a waiting edit can
 * influence the answer.
 */
const isStored = async (path: string) => (await serverDatabase().doc(path).get()).exists

test('reads from the server and counts reveal no secrets to a stranger', async () => {
  const { uid } = owner
  const { id } = await core.routine.set(routineOf(uid))
  const secret = { isSecret: true, title: 'secret' }
  const todo = await core.todo.set(todoOf(uid, '2024-03-05', 'memo').copyWith(secret))
  await core.todo.set(todoOf(uid, '2024-03-06', ''))
  await core.routineRecord.set(recordOf(uid, id, '2024-03-05', secret))
  await core.routineRecordTemplate.set(versionOf(uid, id, '2024-03-01', '').copyWith(secret))
  // A function, so that the same six reads run afresh for each person. A missing record would give
  // undefined, so an empty title proves that the record was found with its title blanked.
  const look = async () => [
    (await core.todo.getTodoFromServer(todo.id, uid))?.title,
    (await core.routineRecord.getRecordFromServer('2024-03-05', id, uid))?.title,
    (await core.routineRecordTemplate.getFromServer('2024-03-01', id, uid))?.title,
    await core.todo.shortMemoCount(uid),
    await core.todo.longMemoCount(uid),
    await core.todo.count({ userUid: uid, dateGte: localDay('2024-03-06') }),
  ]

  await become(stranger)
  expect(await look()).toEqual(['', '', '', 0, 0, 1])
  await become(owner)
  expect(await look()).toEqual(['secret', 'secret', 'secret', 1, 1, 1])
})

test('a read by id finds the record, or says what is missing', async () => {
  const { uid } = owner
  // Monday to Sunday. 2024 began on a Monday, so 8 January opens the second week, hence the id
  // `2024-2` below.
  const days = { startDate: localDay('2024-01-08'), finishDate: localDay('2024-01-14') }
  const { id: routineId } = await core.routine.set(routineOf(uid))
  const week = { ...stamps(), ...days, routineId }
  await core.routineRetrospect.set(new RoutineRetrospect({ ...week, memo: 'Good' }))
  expect(await core.routineRetrospect.getById('2024-2', routineId, uid)).toMatchObject({
    memo: 'Good',
  })
  expect(await core.routineRetrospect.getByDate(week)).toMatchObject({ memo: 'Good' })

  // Wrapped in functions, so that each request starts only when its rejection is awaited.
  for (const read of [
    () => core.routineRetrospect.getByDate({ ...week, routineId: 'swim' }),
    () => core.trafficLight.getById('2024-01-08', uid),
    () => core.notice.getById('none'),
  ])
    await expect(read()).rejects.toThrow(/^not_found: /)
  // Here absence is an ordinary answer, null, and not an error.
  expect(await core.orderTemplate.getFromServer('2024-01-08', uid)).toBeNull()
})

test('counters are replaced, listed and watched by name', async () => {
  const { routineCount, longMemoCount } = StatisticsName
  const counters = [routineCount, longMemoCount].map(
    name => new Statistics({ ...stamps(), name, value: 7 }),
  )
  // The listener starts before the write, so the poll below sees the counter arrive. Both counters
  // are stored, but only the one with the watched name may show up.
  let watched: Statistics[] = []
  const stop = core.statistics.onListByName(found => (watched = found), counters[0])
  await core.statistics.bulkSet(counters)
  expect(await core.statistics.listByUserUid(owner.uid)).toHaveLength(2)
  await expect.poll(() => watched).toMatchObject([{ name: routineCount, value: 7 }])
  stop()
})

test('a deletion leaves nothing behind', async () => {
  const { uid } = owner
  const diary = await core.dailyRetrospect.set(diaryOf(uid, '2024-03-05', 'secret', true))
  await core.dailyRetrospect.delete(diary)
  const diaryPath = `users/${uid}/daily_retrospects/2024-03-05`
  expect(await isStored(diaryPath)).toBe(false)
  // Firestore keeps subcollections when their parent is deleted, so this document needs its own
  // check.
  expect(await isStored(`${diaryPath}/privates/items`)).toBe(false)

  const template = await core.dailyRetrospectTemplate.create(createDefaultDiaryTemplate(uid))
  await core.dailyRetrospectTemplate.delete(template)
  await expect(core.dailyRetrospectTemplate.getById(template.id, uid)).rejects.toThrow('not_found')

  const { id } = await core.routine.set(routineOf(uid))
  await core.functions.deleteRoutine(id)
  expect(await isStored(`users/${uid}/routines/${id}`)).toBe(false)
  // Another device does not know about the deletion yet.
  const late = recordOf(uid, id, '2024-03-05')
  await core.routineRecord.edit(late, late.copyWith({ longMemo: 'By the river' }), ['longMemo'])
  // Firestore can hold a document below a missing parent, so the routine's absence alone does not
  // rule out this record.
  const day = `users/${uid}/routines/${id}/routine_records/2024-03-05`
  await expect.poll(() => isStored(day)).toBe(false)
})
