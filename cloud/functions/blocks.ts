/** Only the cloud sees who has blocked whom. */

import { ownCall } from './calls'
import { documentId, fields, listOf } from './input'
import { readBounded, userAt } from './records'
import { database } from './setup'

/** Beyond this many enemies the further ones show. */
const REACH = { documents: 1000, bytes: 500_000 }
const MOST_PEOPLE = 2000

export const hasBlocked = async (userUid: string, other: string): Promise<boolean> =>
  (await userAt(userUid).collection('blocked_users').doc(other).get()).exists

/** Of these people, those whom the caller may meet in searches and lists. */
export const leaveOutBlockers = ownCall(
  fields({ userUids: listOf(documentId, MOST_PEOPLE) }),
  async (uid, { userUids }) => {
    const blocks = database.collectionGroup('blocked_users').where('blockedUserUid', '==', uid)
    const found = await readBounded(blocks.select(), REACH)
    const blockers = new Set(found.map(({ ref }) => ref.parent.parent!.id))
    return userUids.filter(userUid => !blockers.has(userUid))
  },
)
