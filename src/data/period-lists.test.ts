/*
 * Stores records around March 2024, cuts off the cached client, then reads the month twice: once
 * with nothing unsent, once with a write still waiting.
 */
import { expect, test } from 'vitest'
import { localDay } from '#/domain/testing/time-zones'
import { database, disableNetwork, enableNetwork } from '#/platform/documents'
import { core } from './core'
import { listPeriodRecords } from './period-lists'
import { signUp } from './testing/people'
import { recordOf, routineOf } from './testing/samples'

test('a period is read without the cache, unless there are unsent writes', async () => {
  const { uid: userUid } = await signUp()
  await core.routine.set(routineOf(userUid, { id: 'run' }))
  const secret = (day: string) => recordOf(userUid, 'run', day, { isSecret: true, title: 'Run' })
  // The outer two days fall just outside March and the inner two on its first and last day, so
  // both bounds must be inclusive.
  const days = ['2024-02-29', '2024-03-01', '2024-03-31', '2024-04-01']
  await core.routineRecord.bulkSet(days.map(secret))
  const list = async () => {
    const march = { userUid, dateGte: localDay('2024-03-01'), dateLte: localDay('2024-03-31') }
    const records = await listPeriodRecords(march)
    return {
      isConfirmed: records.isConfirmed,
      days: records.map(({ id, title }) => `${id} ${title}`),
    }
  }

  // This only disconnects the client that has a cache.
  await disableNetwork(database)
  expect(await list()).toEqual({ isConfirmed: true, days: ['2024-03-31 Run', '2024-03-01 Run'] })

  // Not awaited yet, because the write cannot reach the cloud until the network is back.
  const written = core.routineRecord.set(secret('2024-03-15'))
  // The wait for unsent writes gives up after `LONGEST_SENDING`, so the stored records answer.
  // Which other days they include is left open.
  expect(await list()).toEqual({
    isConfirmed: false,
    days: expect.arrayContaining(['2024-03-15 Run']),
  })
  await enableNetwork(database)
  await written
})
