/** Reads documents into record classes, as the app's repositories do, and writes in bulk. */
import {
  type CollectionReference,
  type DocumentReference,
  type DocumentSnapshot,
  GrpcStatus,
  type Query,
  type QueryDocumentSnapshot,
  type QuerySnapshot,
} from 'firebase-admin/firestore'
import { EVERYTHING, type Reach, readWithin, takePages } from '#/domain/bounded-reading'
import { UserProfile } from '#/domain/people/user-profile'
import type { RecordKind } from '#/domain/record'
import { readRecords } from '#/domain/routines/record-lists'
import { isDocumentId } from './input'
import { database } from './setup'

export const userAt = (uid: string): DocumentReference => database.doc(`users/${uid}`)

export type Get = (query: Query) => Promise<QuerySnapshot>

const pagesOf =
  (source: Query, get: Get = query => query.get()) =>
  async (length: number, after?: QueryDocumentSnapshot) => {
    const rest = after ? source.startAfter(after) : source
    return (await get(rest.limit(length))).docs
  }

/**
 * Reads the query's first documents within `reach`, which replaces the query's own limit. In a
 * transaction, pass the transaction's `get`. The query must select the fields that it orders by.
 */
export const readBounded = (
  source: Query,
  reach: Reach,
  get?: Get,
): Promise<QueryDocumentSnapshot[]> => readWithin(reach, pagesOf(source, get))

type Take = (page: QueryDocumentSnapshot[]) => Promise<void>

/** Like `readBounded`, but page by page, so that not all documents are in memory at once. */
export const takeBounded = (source: Query, reach: Reach, take: Take): Promise<boolean> =>
  takePages(reach, pagesOf(source), take)

export const takeAll = (source: Query, take: Take): Promise<boolean> =>
  takeBounded(source, EVERYTHING, take)

/**
 * Reads only the fields of the record class, because others can be large. Queries without a limit
 * or a range of days need a `reach`.
 */
export async function list<Item>(
  Kind: RecordKind<Item> & { fields: object },
  source: Query,
  reach?: Reach,
): Promise<Item[]> {
  const selected = source.select(...Object.keys(Kind.fields))
  const docs = reach ? await readBounded(selected, reach) : (await selected.get()).docs
  return readRecords(Kind, docs, 'A function reads')
}

export async function findProfile(uid: string): Promise<UserProfile | null> {
  // Senders choose the receiver's id, which must not lead to a document below a profile.
  if (!isDocumentId(uid)) return null
  const snapshot = await userAt(uid).get()
  return snapshot.exists ? UserProfile.from(snapshot) : null
}

const isGone = (error: unknown) => (error as { code?: GrpcStatus }).code === GrpcStatus.NOT_FOUND

/** Does nothing if the document has been deleted. */
export async function updateStored(document: DocumentReference, changes: object): Promise<void> {
  try {
    await document.update({ ...changes })
  } catch (error) {
    if (!isGone(error)) throw error
  }
}

export type ReadDocument = (reference: DocumentReference) => Promise<DocumentSnapshot>

/**
 * Returns a reader that fetches each document once and batches the reads of one event loop turn. It
 * reads only these fields.
 */
export function readTogether(fieldMask: string[]): ReadDocument {
  const known = new Map<string, Promise<DocumentSnapshot>>()
  let next: { references: DocumentReference[]; answer: Promise<DocumentSnapshot[]> } | undefined
  const startBatch = () => {
    const references: DocumentReference[] = []
    const answer = new Promise(resolve => setImmediate(resolve)).then(() => {
      next = undefined
      return database.getAll(...references, { fieldMask })
    })
    return { references, answer }
  }
  return reference => {
    if (!known.has(reference.path)) {
      next ??= startBatch()
      const index = next.references.push(reference) - 1
      known.set(
        reference.path,
        next.answer.then(snapshots => snapshots[index]!),
      )
    }
    return known.get(reference.path)!
  }
}

/** The public copy of a document and the owner's complete one. */
export const twinsAt = (parent: DocumentReference, name: string, id: string) => ({
  open: parent.collection(name).doc(id),
  closed: parent.collection(`private_${name}`).doc(id),
})

export interface Writer {
  set(document: DocumentReference, values: object): void
  /** Does nothing if the document has been deleted. */
  update(document: DocumentReference, changes: object): void
  delete(document: DocumentReference): void
}

/**
 * Stores independent writes. Resolves when all are done and rejects if any failed. Until then, all
 * of them are in memory, so an unlimited number must be written page by page.
 */
export async function writeMany(write: (writer: Writer) => void): Promise<void> {
  const writer = database.bulkWriter()
  const failures: unknown[] = []
  writer.onWriteError(error => !isGone(error) && error.failedAttempts < 5)
  // Each write has its own promise, and an unhandled rejection would end the process.
  const watch = (written: Promise<unknown>): void =>
    void written.catch(error => isGone(error) || failures.push(error))
  write({
    set: (document, values) => watch(writer.set(document, values)),
    update: (document, changes) => watch(writer.update(document, { ...changes })),
    delete: document => watch(writer.delete(document)),
  })
  await writer.close()
  if (failures[0]) throw failures[0]
}

/** Uses a separate writer, because the library's shared one throws after the clock is set back. */
export async function deleteTree(top: DocumentReference | CollectionReference): Promise<void> {
  const writer = database.bulkWriter()
  // After a slow response, the library does not send a last, partly filled batch by itself.
  const pump = setInterval(() => writer.flush(), 1_000)
  await database.recursiveDelete(top, writer).finally(() => clearInterval(pump))
  await writer.close()
}

/** Deletes the documents that a query finds, but not their subcollections. */
export async function deleteFound(source: Query): Promise<void> {
  const names = source.select()
  // Each page is deleted before the next one is read.
  const readPage = async (length: number) => (await names.limit(length).get()).docs
  await takePages(EVERYTHING, readPage, page =>
    writeMany(writer => {
      for (const { ref } of page) writer.delete(ref)
    }),
  )
}
