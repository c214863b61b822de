/** People can read only their own blocks, so the cloud checks those of others. */

import type { DocumentReference } from 'firebase-admin/firestore'
import { MOST_PEOPLE_ASKED } from '#/domain/people/social-profiles'
import { ownCall } from './calls'
import { documentId, fields, listOf } from './input'
import { userAt } from './records'
import { database } from './setup'

const blockAt = (userUid: string, other: string): DocumentReference =>
  userAt(userUid).collection('blocked_users').doc(other)

export const hasBlocked = async (userUid: string, other: string): Promise<boolean> =>
  (await blockAt(userUid, other).get()).exists

/**
 * Returns those of `userUids` who have not blocked `uid`. One query finds the blocks of most
 * people. For somebody with too many, each block is looked up instead, so that this reads at most
 * two documents for each given id.
 */
export async function findWelcoming(uid: string, userUids: string[]): Promise<string[]> {
  const asked = [...new Set(userUids)]
  if (!asked.length) return []
  const blocks = database.collectionGroup('blocked_users').where('blockedUserUid', '==', uid)
  const { docs } = await blocks.select().limit(asked.length).get()
  const found =
    docs.length < asked.length
      ? docs
      : await database.getAll(...asked.map(userUid => blockAt(userUid, uid)))
  const blocking = found.filter(({ exists }) => exists)
  const blockers = new Set(blocking.map(({ ref }) => ref.parent.parent!.id))
  return userUids.filter(userUid => !blockers.has(userUid))
}

export const leaveOutBlockers = ownCall(
  fields({ userUids: listOf(documentId, MOST_PEOPLE_ASKED) }),
  (uid, { userUids }) => findWelcoming(uid, userUids),
)
