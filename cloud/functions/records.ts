/** Documents in, record classes out, as the app's repositories do it. */
import type { DocumentReference, Query } from 'firebase-admin/firestore'
import { UserProfile } from '#/domain/people/user-profile'
import type { RecordKind } from '#/domain/record'
import { readRecords } from '#/domain/routines/record-lists'
import { isDocumentId } from './input'
import { database } from './setup'

export const userAt = (uid: string): DocumentReference => database.doc(`users/${uid}`)

export async function list<Item>(Kind: RecordKind<Item>, source: Query): Promise<Item[]> {
  const { docs } = await source.get()
  return readRecords(Kind, docs, 'A function reads')
}

export async function findProfile(uid: string): Promise<UserProfile | null> {
  // A receiver's id is a sender's text, and must not lead to a document below a profile.
  if (!isDocumentId(uid)) return null
  const snapshot = await userAt(uid).get()
  return snapshot.exists ? UserProfile.from(snapshot) : null
}

/** The copy for everybody and the whole one for the owner. */
export const twinsAt = (parent: DocumentReference, name: string, id: string) => ({
  open: parent.collection(name).doc(id),
  closed: parent.collection(`private_${name}`).doc(id),
})

/** Many writes, each for itself; resolves when all are stored and fails when one did. */
export async function writeMany(
  write: (writer: FirebaseFirestore.BulkWriter) => void,
): Promise<void> {
  const writer = database.bulkWriter()
  const failures: Error[] = []
  writer.onWriteError(error => {
    if (error.failedAttempts < 5) return true
    failures.push(error)
    return false
  })
  write(writer)
  await writer.close()
  if (failures[0]) throw failures[0]
}

/** Deletes what a query finds, with everything below. */
export async function deleteFound(source: Query): Promise<void> {
  const { docs } = await source.select().get()
  await Promise.all(docs.map(({ ref }) => database.recursiveDelete(ref)))
}
