/** Edits of many documents, as an iPhone sends them, while another device edits the same ones. */
import { expect, test, vi } from 'vitest'
import { addDays, firstDay, formatDateId, startOfDay } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import type { OrderChange } from '#/domain/home-table/order-edits'
import { OrderTemplate } from '#/domain/home-table/order-template'
import { getVacationRecords } from '#/domain/routines/paused-days'
import { unrecordedDay } from '#/domain/routines/routine-days'
import { sampleRoutine, sampleVersion } from '#/domain/testing/samples'
import type * as Documents from '#/platform/documents'
import { core } from './core'
import { serverDatabase, signUp } from './testing/people'

/** An iPhone reads the documents of a transaction one after another, and has 15 seconds. */
const MOST_READS = 25
/**
 * Twice the limit, so a transaction that reads all 50 documents of a test fails the check in the
 * wrapper below.
 */
const MANY = 2 * MOST_READS

/**
 * `vi.mock` is moved above the imports, so the object that its factory uses has to be hoisted as
 * well.
 */
const phone = vi.hoisted(() => ({
  /** Runs once, after a transaction has read everything. */
  beforeCommit: undefined as (() => Promise<unknown>) | undefined,
}))

vi.mock('#/platform/documents', async importOriginal => {
  const documents = await importOriginal<typeof Documents>()
  const runTransaction: typeof documents.runTransaction = (database, change) =>
    documents.runTransaction(database, async transaction => {
      // Counted per attempt: a transaction that starts over after a conflict begins again at zero.
      let reads = 0
      const read = transaction.get.bind(transaction)
      const get: typeof read = reference => {
        reads += 1
        return read(reference)
      }
      const result = await change(Object.assign(transaction, { get }))
      // Throws inside the callback, so a transaction with too many reads is not committed.
      expect(reads).toBeLessThanOrEqual(MOST_READS)
      const { beforeCommit } = phone
      // Cleared before the call, because the other device's edit can run through this same wrapper
      // and would otherwise start itself again. An attempt that is repeated after the conflict
      // does not run it twice either.
      phone.beforeCommit = undefined
      // Awaited between the reads and the commit, so that the other device's write makes what was
      // just read out of date.
      await beforeCommit?.()
      return result
    })
  return { ...documents, runTransaction }
})

/** Applies an edit like another device, which has its own queue. */
const applyElsewhere = (repository: object, edit: object) =>
  Reflect.get(repository, 'apply').call(repository, [
    { device: 'tablet', number: Date.now(), edit },
  ])

const today = startOfDay(new Date())

test('a habit is removed from many orders while another device removes an old one', async () => {
  const { uid: userUid } = await signUp()
  const times = { createdAt: today, updatedAt: today }
  const orders = Array.from({ length: MANY }, (_, daysAgo) => {
    // Today's order has no 'old', so the other device's removal has an effect on the 49 earlier
    // ones.
    const orderedIds = daysAgo === 0 ? ['a', 'b'] : ['old', 'a', 'b']
    return new OrderTemplate({ ...times, userUid, date: addDays(today, -daysAgo), orderedIds })
  })
  await core.orderTemplate.bulkSet(orders)
  const firstId = formatDateId(firstDay())
  const remove = (id: string): OrderChange => ({ kind: 'remove', ids: [id] })
  // Set after the orders are stored, since the first transaction that finishes its reads uses it
  // up.
  phone.beforeCommit = () =>
    applyElsewhere(core.orderTemplate, { userUid, day: firstId, change: remove('old') })
  expect(await core.orderTemplate.edit({ userUid, date: firstDay() }, remove('a'))).toBe(true)
  const stored = await core.orderTemplate.getByUserUid(userUid)
  // From ['old', 'a', 'b'], one device takes 'old' and the other 'a'. Writing back a list that was
  // read before the tablet's edit would bring 'old' back.
  expect(stored.map(({ orderedIds }) => orderedIds)).toEqual(orders.map(() => ['b']))
})

test('a habit with many settings becomes private while another device changes its colour', async () => {
  const { uid: userUid } = await signUp()
  await core.routine.set(sampleRoutine({ userUid }))
  // Index 0 starts on the first day, the others 1 to 49 days ago. Titles alternate between 'Run 0'
  // and 'Run 1', so versions with successive indexes differ.
  const seen = Array.from({ length: MANY }, (_, index) =>
    sampleVersion({
      userUid,
      title: `Run ${index % 2}`,
      validAfter: index ? addDays(today, -index) : firstDay(),
    }),
  )
  const routine = serverDatabase().doc(`users/${userUid}/routines/water`)
  const versions = routine.collection('private_routine_record_templates')
  // Stored through the server's database, past the repository and the wrapped `runTransaction`.
  const batch = serverDatabase().batch()
  for (const version of seen) batch.set(versions.doc(version.generateId()), version.data())
  await batch.commit()

  const days = { from: firstDay(), to: addDays(today, 3650) }
  const highlightColor = '#FFEDED'
  // The tablet's edit has the form in which a queue keeps it, with serialized versions and day ids
  // instead of objects and dates.
  phone.beforeCommit = () =>
    applyElsewhere(core.routineRecordTemplate, {
      parent: `users/${userUid}/routines/water`,
      edited: seen[1]!.copyWith({ highlightColor }).serialize(),
      changed: ['highlightColor'],
      seen: seen.map(version => version.serialize()),
      from: formatDateId(days.from),
      to: formatDateId(days.to),
    })
  // This copy still has the old colour. Because `changed` names `isSecret` alone, that colour must
  // not replace the tablet's.
  const edited = seen[1]!.copyWith({ isSecret: true })
  const edit = { edited, changed: ['isSecret'], seen, ...days }
  expect(await core.routineRecordTemplate.edit(edit)).toBe(true)
  const { docs } = await versions.get()
  // Still 50 documents: the edit changes the versions in place and neither joins nor adds any.
  expect(docs).toHaveLength(MANY)
  for (const version of docs)
    expect(version.data()).toMatchObject({ isSecret: true, highlightColor })
})

test('a habit is resumed after a long pause while another device ticks a paused day', async () => {
  const { uid: userUid } = await signUp()
  const paused = await core.routine.set(
    sampleRoutine({ userUid, vacationStartDate: addDays(today, -MANY) }),
  )
  const version = sampleVersion({ userUid })
  const days = getVacationRecords(paused, version)
  // The tablet ticks the day at index 10 as it looks without a stored record.
  const day = unrecordedDay(paused, version, days[10]!.date)
  const { success, vacation } = RoutineRecordStatus
  phone.beforeCommit = () =>
    applyElsewhere(core.routineRecord, {
      path: `users/${userUid}/routines/water/private_routine_records/${formatDateId(day.date)}`,
      before: day.serialize(),
      after: day.copyWith({ status: success, updatedAt: new Date() }).serialize(),
      memos: [],
    })
  // The tick is stored after these reads, so filling the pause must not overwrite it.
  await core.routineRecord.fillDays(days)
  const stored = await core.routineRecord.listByRoutineId({
    ...{ userUid, routineId: 'water' },
    dateGte: days[0]!.date,
  })
  // Compared by position, so the stored records have to come back in the order of `days`.
  const expected = days.map((_, index) => (index === 10 ? success : vacation))
  expect(stored.map(({ status }) => status)).toEqual(expected)
})
