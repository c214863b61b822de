/** Only the cloud sees who has blocked whom. */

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
 * Of these people, those who have not blocked that one. Few have blocked most people. Of somebody with
 * more blockers than are asked about, each is looked up instead, so that it never reads more than two
 * documents for each.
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

/** Those whom the caller may meet in searches and lists. */
export const leaveOutBlockers = ownCall(
  fields({ userUids: listOf(documentId, MOST_PEOPLE_ASKED) }),
  (uid, { userUids }) => findWelcoming(uid, userUids),
)
