import { beforeAll, expect, test } from 'vitest'
import { addDays, firstDay } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import { OrderTemplate, type TodoOrderTemplate } from '#/domain/home-table/order-template'
import { RoutineVariant } from '#/domain/routines/routine-variant'
import { localDay } from '#/domain/testing/time-zones'
import { core } from './core'
import { type Person, signUp } from './testing/people'
import { groupOf, recordOf, routineOf, todoOf, versionOf } from './testing/samples'

let owner: Person
beforeAll(async () => {
  owner = await signUp()
})

const titles = (items: { title: string }[]) => items.map(item => item.title)

test('routines and groups are found by their dates', async () => {
  const { uid: userUid } = owner
  const targetDate = localDay('2024-03-05')
  const runs = {
    open: { startDate: localDay('2024-03-05'), finishDate: null },
    future: { startDate: localDay('2024-03-06'), finishDate: null },
    ending: { startDate: localDay('2024-01-01'), finishDate: localDay('2024-03-06') },
    over: { startDate: localDay('2024-01-01'), finishDate: localDay('2024-03-05') },
    past: { startDate: localDay('2024-01-01'), finishDate: localDay('2024-03-04') },
  }
  const entries = Object.entries(runs)
  await core.routine.bulkSet(entries.map(([id, run]) => routineOf(userUid, { id, ...run })))
  await core.routineGroupOwner.bulkSet(
    entries.map(([id, run]) => groupOf(userUid, '2024-01-01').copyWith({ id, ...run })),
  )
  const ids = async (found: Promise<{ id: string }[]>) => (await found).map(item => item.id).sort()

  for (const repository of [core.routine, core.routineGroupOwner]) {
    const asked = { userUid, targetDate }
    const running = repository.listRunning({ userUid, day: targetDate })
    expect(await ids(running)).toEqual(['ending', 'future', 'open'])
    expect(await ids(repository.listByFinishDate(asked))).toEqual(['ending'])
    expect(await ids(repository.listAllByNullFinishDate(asked))).toEqual(['future', 'open'])
    const span = { userUid, startDateLte: targetDate }
    expect(await ids(repository.listByUserUid({ ...span, finishDateGte: null }))).toEqual(['open'])
    expect(await ids(repository.listByUserUid({ ...span, finishDateGte: targetDate }))).toEqual([
      'ending',
      'over',
    ])
    expect(await ids(repository.listByUserUid({ userUid }))).toEqual(Object.keys(runs).sort())
  }

  const paused = routineOf(userUid, { id: 'open', ...runs.open, vacationStartDate: targetDate })
  await core.routine.update(paused, ['vacationStartDate'])
  expect(await ids(core.routine.listVacationRoutines({ userUid }))).toEqual(['open'])

  const challenge = { variant: RoutineVariant.PeriodChallenge, finishDate: localDay('2024-03-31') }
  await core.routine.update(
    routineOf(userUid, { id: 'future', ...challenge }),
    Object.keys(challenge),
  )
  expect(
    await core.routine.getGoalRoutines(userUid, ['future', 'over', 'open', 'none'], targetDate),
  ).toEqual([
    { id: 'future', isCompleted: false },
    { id: 'over', isCompleted: true },
    { id: 'open', isCompleted: false },
  ])
})

test('versions and records are found by their days', async () => {
  const { uid: userUid } = owner
  const run = versionOf(userUid, 'run', '1970-01-01', 'Run')
  const edited = versionOf(userUid, 'run', '2024-03-05', 'Run far')
  await core.routine.bulkSet(['run', 'read'].map(id => routineOf(userUid, { id })))
  await core.routineRecordTemplate.bulkSet([edited, run])
  await core.routineRecordTemplate.set(versionOf(userUid, 'read', '2024-03-01', 'Read'))

  const upTo = (date: string) => ({ userUid, validAfterLte: localDay(date) })
  const list = (date: string) =>
    core.routineRecordTemplate.list({ ...upTo(date), routineId: 'run' })
  expect(titles(await list('2024-03-05'))).toEqual(['Run', 'Run far'])
  expect(titles(await list('2024-03-04'))).toEqual(['Run'])
  expect(titles(await core.routineRecordTemplate.listAll(upTo('2024-03-04')))).toEqual([
    'Run',
    'Read',
  ])
  const goal = (date: string) =>
    core.routineRecordTemplate.getRoutinesForGoal(['run', 'read'], userUid, localDay(date))
  expect(await goal('2024-02-01')).toEqual([{ id: 'run', title: 'Run' }])
  expect(titles(await goal('2024-03-05'))).toEqual(['Run far', 'Read'])
  await core.routineRecordTemplate.bulkDelete([edited])
  expect(titles(await list('2024-03-05'))).toEqual(['Run'])

  const done = await core.routineRecord.set(recordOf(userUid, 'run', '2024-03-05', { id: 'other' }))
  expect(done.id).toBe('2024-03-05')
  await core.routineRecord.bulkSet([
    recordOf(userUid, 'run', '2024-03-06', { status: RoutineRecordStatus.rest }),
    recordOf(userUid, 'read', '2024-03-07'),
  ])
  const [from, to] = [localDay('2024-03-05'), localDay('2024-03-06')]
  const bounds = { userUid, dateGte: from, dateLte: to }
  const days = (records: { id: string }[]) => records.map(record => record.id)
  expect(days(await core.routineRecord.listByUserId(bounds))).toEqual(['2024-03-06', '2024-03-05'])
  expect(days(await core.routineRecord.listByUserId({ ...bounds, limit: 1 }))).toEqual([
    '2024-03-06',
  ])
  expect(
    days(
      await core.routineRecord.listByRoutineId({ ...bounds, dateLte: undefined, routineId: 'run' }),
    ),
  ).toEqual(['2024-03-05', '2024-03-06'])
  expect(await core.routineRecord.successCount('run', userUid)).toBe(1)
  expect(await core.routineRecord.restCountOfInterval(userUid, from, to)).toBe(1)
})

test('a day filled in after a pause can be ticked before its record is sent', async () => {
  const { uid: userUid } = owner
  await core.routine.set(routineOf(userUid, { id: 'resumed' }))
  const day = recordOf(userUid, 'resumed', '2024-03-05', { status: RoutineRecordStatus.vacation })
  const filled = core.routineRecord.fillDays([day])
  const done = day.copyWith({ status: RoutineRecordStatus.success })
  await core.routineRecord.edit(day, done, [])
  await filled
  // Paused right after the tick, and resumed later.
  await core.routineRecord.fillDays([day])
  expect(await core.routineRecord.successCount('resumed', userUid)).toBe(1)
})

test('the newest record comes first, even if it has not been sent yet', async () => {
  const { uid: userUid } = owner
  await core.routine.set(routineOf(userUid, { id: 'walk' }))
  const stored = await core.routineRecord.set(recordOf(userUid, 'walk', '2024-04-01'))
  const done = recordOf(userUid, 'walk', '2024-04-02')
  const before = done.copyWith({ status: RoutineRecordStatus.empty })
  const sent = core.routineRecord.edit(before, done, [])
  const bounds = { userUid, dateGte: stored.date, dateLte: done.date }
  const [newest] = await core.routineRecord.listByUserId({ ...bounds, limit: 1 })
  expect(newest?.id).toBe('2024-04-02')
  await sent
})

test('more records than fit into one batch can be written', async () => {
  const { uid: userUid } = owner
  const first = localDay('2020-01-01')
  await core.routine.set(routineOf(userUid, { id: 'old' }))
  const records = Array.from({ length: 501 }, (_, index) => {
    const date = new Date(first.getFullYear(), 0, 1 + index)
    return recordOf(userUid, 'old', '2020-01-01').copyWith({ date })
  })
  await core.routineRecord.bulkSet(records)
  expect(await core.routineRecord.successCount('old', userUid)).toBe(501)
})

test('an order of habits applies until the next one, and each day has its own order of to-dos', async () => {
  const { uid: userUid } = owner
  const stamps = { userUid, createdAt: new Date(), updatedAt: new Date() }
  const order = (date: string, orderedIds: (string | string[])[]) =>
    new OrderTemplate({ ...stamps, date: localDay(date), orderedIds })
  const latest = async (date: string) =>
    (await core.orderTemplate.getLatestByDate(userUid, localDay(date)))?.orderedIds

  await core.orderTemplate.bulkSet([order('2024-03-01', ['a', ['g', 'b']])])
  expect(await latest('2024-02-29')).toBeUndefined()
  expect(await latest('2024-03-05')).toEqual(['a', ['g', 'b']])

  const heard: unknown[] = []
  const date = localDay('2024-03-04')
  const week = { userUid, dateGte: date, dateLte: localDay('2024-03-10') }
  const stop = core.orderTemplate.onListOfWeek(
    orders => heard.push(core.orderTemplate.orderOn({ userUid, date }, orders).orderedIds),
    week,
  )
  await expect.poll(() => heard[0]).toEqual(['a', ['g', 'b']])
  await core.orderTemplate.bulkSet([order('2024-03-04', ['b', 'a'])])
  await expect.poll(() => heard.at(-1)).toEqual(['b', 'a'])
  stop()

  const later = await core.orderTemplate.getByUserUid(userUid)
  expect(later.map(item => item.id)).toEqual(['2024-03-01', '2024-03-04'])
  await core.orderTemplate.bulkSet(later.map(item => item.copyWith({ orderedIds: ['a'] })))
  expect(await latest('2024-03-05')).toEqual(['a'])
  await core.orderTemplate.bulkDelete(later)
  expect(await latest('2024-03-05')).toBeUndefined()

  const todoOrders: TodoOrderTemplate[] = []
  const end = core.todoOrderTemplate.onListOfWeek(
    orders => todoOrders.push(core.todoOrderTemplate.orderOn({ userUid, date }, orders)),
    week,
  )
  await expect.poll(() => todoOrders[0]).toMatchObject({ id: '2024-03-04', orderedIds: [] })
  end()
  expect(await core.todoOrderTemplate.get(userUid, date)).toBeNull()
  const isStored = core.todoOrderTemplate.edit({ userUid, date }, { kind: 'add', ids: ['x'] })
  const shown = await core.todoOrderTemplate.get(userUid, date)
  expect(shown).toMatchObject({ orderedIds: ['x'] })
  await isStored
  expect(await core.todoOrderTemplate.get(userUid, date)).toEqual(shown)
  expect(await core.todoOrderTemplate.list(userUid, date, date)).toHaveLength(1)
})

test('todos are listed by day, in either direction', async () => {
  const { uid: userUid } = owner
  await core.todo.bulkSet([
    todoOf(userUid, '2024-03-06', 'bread'),
    todoOf(userUid, '2024-03-05', 'milk'),
    todoOf(userUid, '2024-03-09', 'salt'),
  ])
  const week = { userUid, dateGte: localDay('2024-03-05'), dateLte: localDay('2024-03-06') }
  expect(titles(await core.todo.list(week))).toEqual(['milk', 'bread'])
  expect(titles(await core.todo.list({ userUid, direction: 'desc' }))).toEqual([
    'salt',
    'bread',
    'milk',
  ])
})

test('a habit is removed from years of orders', async () => {
  const { uid: userUid } = await signUp()
  const fields = {
    ...{ userUid, orderedIds: ['a', 'b', 'c'] },
    ...{ createdAt: new Date(), updatedAt: new Date() },
  }
  const [first, today] = [localDay('2020-01-01'), localDay('2024-03-05')]
  const past = Array.from(
    { length: 501 },
    (_, day) => new OrderTemplate({ ...fields, date: addDays(first, day) }),
  )
  await core.orderTemplate.bulkSet(past)
  const lists = { before: ['b', 'c'], after: ['c', 'b'] }
  const taken = [
    core.orderTemplate.edit({ userUid, date: firstDay() }, { kind: 'remove', ids: ['a'] }),
    core.orderTemplate.edit({ userUid, date: today }, { kind: 'arrange', ...lists }),
  ]
  expect(await Promise.all(taken)).toEqual([true, true])
  const stored = await core.orderTemplate.getByUserUid(userUid)
  const expected = [...past.map(() => ['b', 'c']), ['c', 'b']]
  expect(stored.map(order => order.orderedIds)).toEqual(expected)
})
