/** Deletes items with everything below them, which clients cannot do. */
import type {
  CollectionReference,
  DocumentReference,
  QueryDocumentSnapshot,
} from 'firebase-admin/firestore'
import { onDocumentCreated, onDocumentDeleted } from 'firebase-functions/v2/firestore'
import { ownCall } from './calls'
import { documentId, fields, listOf, noInput } from './input'
import { deleteTree, readBounded, twinsAt, userAt, writeMany } from './records'
import { database } from './setup'

const routinesOf = (uid: string) => userAt(uid).collection('routines')
const groupsOf = (uid: string) => userAt(uid).collection('routine_group_owners')

/** A trigger deletes everything below the item. It runs only once, however often this is called. */
const deleteItem = async (item: DocumentReference): Promise<void> => void (await item.delete())

export const deleteRoutine = ownCall(fields({ routineId: documentId }), (uid, { routineId }) =>
  deleteItem(routinesOf(uid).doc(routineId)),
)

/** About as many as the order of the home table can hold. */
const MOST_ROUTINES = 2000

export const bulkDeleteRoutines = ownCall(
  fields({ routineIds: listOf(documentId, MOST_ROUTINES) }),
  (uid, { routineIds }) =>
    writeMany(writer => {
      for (const id of new Set(routineIds)) writer.delete(routinesOf(uid).doc(id))
    }),
)

export const deleteRoutineGroupOwner = ownCall(
  fields({ ownerId: documentId }),
  (uid, { ownerId }) => deleteItem(groupsOf(uid).doc(ownerId)),
)

/** After this time, no device is expected to still send parts of an item. */
const TIME_TO_ARRIVE = 30 * 86_400_000
const mayBeUnderWay = ({ createTime }: QueryDocumentSnapshot): boolean =>
  createTime.toMillis() > Date.now() - TIME_TO_ARRIVE

/**
 * If the device that created the item missed the response, it sends the item again. The access
 * rules refuse items that are recorded here.
 */
async function keepDeleted(item: QueryDocumentSnapshot): Promise<void> {
  const { id, parent } = item.ref
  const user = parent.parent!
  if (!mayBeUnderWay(item) || !(await user.get()).exists) return
  const note = { userUid: user.id, createdAt: new Date() }
  await database.doc(`deleted_items/${user.id}-${id}`).set(note)
  // The device may have sent the item again just before the record was stored.
  await item.ref.delete()
}

const followDeletion = (name: string, clear: (item: DocumentReference) => Promise<unknown>) =>
  onDocumentDeleted({ document: `users/{uid}/${name}/{id}`, retry: true }, async ({ data }) => {
    await keepDeleted(data!)
    await clear(data!.ref)
  })

/** Offline, a device can only delete the item itself. The rest follows when it is back online. */
export const clearDeletedRoutine = followDeletion('routines', deleteTree)
export const clearDeletedRoutineGroup = followDeletion('routine_group_owners', deleteTree)
export const clearDeletedTodo = followDeletion('private_todos', ({ id, parent }) =>
  twinsAt(parent.parent!, 'todos', id).open.delete(),
)
export const clearDeletedGoal = followDeletion('goals', async () => {})

/** A device that missed the deletion can create a day or week again, including its memos. */
const clearLate = (name: string, copies: string[] = []) =>
  onDocumentCreated(
    { document: `users/{uid}/routines/{routineId}/${name}/{id}`, retry: true },
    async ({ data }) => {
      const { id, parent } = data!.ref
      const routine = parent.parent!
      if ((await routine.get()).exists) return
      await Promise.all([name, ...copies].map(kind => routine.collection(kind).doc(id).delete()))
    },
  )

export const clearLateRecord = clearLate('private_routine_records', ['routine_records'])
export const clearLateWeekMemo = clearLate('routine_retrospects')

const ITEMS = { documents: 2000, bytes: 1_000_000 }

/** An item is created together with its first version. Without any version it cannot be shown. */
async function deleteGhosts(collection: CollectionReference, versions: string): Promise<void> {
  const findOwners = async (name: string) => {
    const ofPerson = database.collectionGroup(name).where('userUid', '==', collection.parent!.id)
    const found = await readBounded(ofPerson.orderBy('validAfter').select('validAfter'), ITEMS)
    return new Set(found.map(({ ref }) => ref.parent.parent!.id))
  }
  const hasNoVersion = async (item: DocumentReference) => {
    const kept = await Promise.all(
      [versions, `private_${versions}`].map(name => item.collection(name).limit(1).select().get()),
    )
    return kept.every(({ empty }) => empty)
  }
  const [items, owners] = await Promise.all([
    readBounded(collection.select(), ITEMS),
    findOwners(`private_${versions}`),
  ])
  const suspects = items.filter(item => !owners.has(item.id) && !mayBeUnderWay(item))
  // The query misses damaged versions and ones that have just arrived, so check each item again.
  for (const { ref } of suspects) if (await hasNoVersion(ref)) await ref.delete()
}

export const deleteGhostRoutine = ownCall(noInput, uid =>
  deleteGhosts(routinesOf(uid), 'routine_record_templates'),
)
export const deleteGhostRoutineGroupOwner = ownCall(noInput, uid =>
  deleteGhosts(groupsOf(uid), 'routine_group_owner_templates'),
)
