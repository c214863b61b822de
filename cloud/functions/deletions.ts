/** Deleting takes everything below, which clients cannot do. */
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

/** What lies below follows by itself, and once, however often this is asked. */
const deleteItem = async (item: DocumentReference): Promise<void> => void (await item.delete())

export const deleteRoutine = ownCall(fields({ routineId: documentId }), (uid, { routineId }) =>
  deleteItem(routinesOf(uid).doc(routineId)),
)

/** About as many as an order of the home table holds. */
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

/** After this time no phone is still to send a part of an item, or to hear that it has arrived. */
const TIME_TO_ARRIVE = 30 * 86_400_000
const mayBeUnderWay = ({ createTime }: QueryDocumentSnapshot): boolean =>
  createTime.toMillis() > Date.now() - TIME_TO_ARRIVE

/**
 * The phone that has made the item can have missed the cloud's answer, and then sends it again. The
 * access rules refuse what is noted here.
 */
async function keepDeleted(item: QueryDocumentSnapshot): Promise<void> {
  const { id, parent } = item.ref
  const user = parent.parent!
  if (!mayBeUnderWay(item) || !(await user.get()).exists) return
  const note = { userUid: user.id, createdAt: new Date() }
  await database.doc(`deleted_items/${user.id}-${id}`).set(note)
  // It may have come just before.
  await item.ref.delete()
}

const followDeletion = (name: string, clear: (item: DocumentReference) => Promise<unknown>) =>
  onDocumentDeleted({ document: `users/{uid}/${name}/{id}`, retry: true }, async ({ data }) => {
    await keepDeleted(data!)
    await clear(data!.ref)
  })

/** Without a network a phone can only delete the item itself. The rest follows when that arrives. */
export const clearDeletedRoutine = followDeletion('routines', deleteTree)
export const clearDeletedRoutineGroup = followDeletion('routine_group_owners', deleteTree)
export const clearDeletedTodo = followDeletion('private_todos', ({ id, parent }) =>
  twinsAt(parent.parent!, 'todos', id).open.delete(),
)
export const clearDeletedGoal = followDeletion('goals', async () => {})

/** A phone that has not heard of the deletion makes the day or the week anew, words included. */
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

/** An item is stored beside its first version; one that stays without any cannot be shown. */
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
  // The query misses a damaged version and one that has just come, so each gets a second look.
  for (const { ref } of suspects) if (await hasNoVersion(ref)) await ref.delete()
}

export const deleteGhostRoutine = ownCall(noInput, uid =>
  deleteGhosts(routinesOf(uid), 'routine_record_templates'),
)
export const deleteGhostRoutineGroupOwner = ownCall(noInput, uid =>
  deleteGhosts(groupsOf(uid), 'routine_group_owner_templates'),
)
