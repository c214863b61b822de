import type { Query, QueryDocumentSnapshot } from 'firebase-admin/firestore'
import { isSettled } from '#/domain/people/peer-lists'
import { UserProfile } from '#/domain/people/user-profile'
import { userAt } from './records'
import { database } from './setup'

const SAMPLE = 100

/**
 * How many documents that the query finds, one a person, come from settled people. Of more than a
 * sample it is the sample's share: ids are drawn at random, so the first ones stand for all.
 */
export async function countSettled(
  source: Query,
  personOf: (found: QueryDocumentSnapshot) => string,
): Promise<number> {
  const [all, { docs }] = await Promise.all([source.count().get(), source.limit(SAMPLE).get()])
  if (docs.length === 0) return 0
  const profiles = await database.getAll(...docs.map(found => userAt(personOf(found))), {
    fieldMask: ['accRoutineSuccessCount'],
  })
  const settled = profiles.filter(stored => stored.exists && isSettled(UserProfile.from(stored)))
  return Math.round((all.data().count * settled.length) / docs.length)
}
