/** Deleting takes everything below, which clients cannot do. */
import type { CollectionReference } from 'firebase-admin/firestore'
import { onDocumentDeleted } from 'firebase-functions/v2/firestore'
import { ownCall } from './calls'
import { documentId, fields, listOf, noInput } from './input'
import { userAt } from './records'
import { database } from './setup'

const routinesOf = (uid: string) => userAt(uid).collection('routines')
const groupsOf = (uid: string) => userAt(uid).collection('routine_group_owners')

const deleteAll = (collection: CollectionReference, ids: string[]) =>
  Promise.all(ids.map(id => database.recursiveDelete(collection.doc(id))))

export const deleteRoutine = ownCall(fields({ routineId: documentId }), (uid, { routineId }) =>
  database.recursiveDelete(routinesOf(uid).doc(routineId)),
)

export const bulkDeleteRoutines = ownCall(
  fields({ routineIds: listOf(documentId) }),
  async (uid, { routineIds }) => {
    await deleteAll(routinesOf(uid), routineIds)
  },
)

export const deleteRoutineGroupOwner = ownCall(
  fields({ ownerId: documentId }),
  (uid, { ownerId }) => database.recursiveDelete(groupsOf(uid).doc(ownerId)),
)

/** Without a network a phone can only delete the item itself. The rest follows when that arrives. */
const clearBelow = (document: string) =>
  onDocumentDeleted(document, ({ data }) => database.recursiveDelete(data!.ref))

export const clearDeletedRoutine = clearBelow('users/{uid}/routines/{routineId}')
export const clearDeletedRoutineGroup = clearBelow('users/{uid}/routine_group_owners/{ownerId}')

const TIME_TO_ARRIVE = 10 * 60_000

/** An item is stored beside its first version; one that stays without any cannot be shown. */
async function deleteGhosts(collection: CollectionReference, versions: string): Promise<void> {
  const { docs } = await collection.select().get()
  const settled = docs.filter(
    ({ createTime }) => createTime.toMillis() < Date.now() - TIME_TO_ARRIVE,
  )
  const ghosts = await Promise.all(
    settled.map(async ({ id, ref }) => {
      const kept = await Promise.all(
        [versions, `private_${versions}`].map(name => ref.collection(name).limit(1).select().get()),
      )
      return kept.every(({ empty }) => empty) ? [id] : []
    }),
  )
  await deleteAll(collection, ghosts.flat())
}

export const deleteGhostRoutine = ownCall(noInput, uid =>
  deleteGhosts(routinesOf(uid), 'routine_record_templates'),
)
export const deleteGhostRoutineGroupOwner = ownCall(noInput, uid =>
  deleteGhosts(groupsOf(uid), 'routine_group_owner_templates'),
)
