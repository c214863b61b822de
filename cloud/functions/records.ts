/** Documents in, record classes out, as the app's repositories do it. */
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
 * The query's first documents, as far as they fit, whatever limit of its own it has. In a
 * transaction `get` is the transaction's. Fields that it orders by must be among those selected.
 */
export const readBounded = (
  source: Query,
  reach: Reach,
  get?: Get,
): Promise<QueryDocumentSnapshot[]> => readWithin(reach, pagesOf(source, get))

type Take = (page: QueryDocumentSnapshot[]) => Promise<void>

/** The same page by page, so that they are never all in the memory. */
export const takeBounded = (source: Query, reach: Reach, take: Take): Promise<boolean> =>
  takePages(reach, pagesOf(source), take)

/** All that the query finds, page by page. */
export const takeAll = (source: Query, take: Take): Promise<boolean> =>
  takeBounded(source, EVERYTHING, take)

/**
 * Only the class's own fields are read: whatever else stands in a document may be large. A query
 * that does not bound itself, by days or a limit, needs a reach.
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
  // A receiver's id is a sender's text, and must not lead to a document below a profile.
  if (!isDocumentId(uid)) return null
  const snapshot = await userAt(uid).get()
  return snapshot.exists ? UserProfile.from(snapshot) : null
}

const isGone = (error: unknown) => (error as { code?: GrpcStatus }).code === GrpcStatus.NOT_FOUND

/** Leaves a document that was deleted meanwhile deleted. */
export async function updateStored(document: DocumentReference, changes: object): Promise<void> {
  try {
    await document.update({ ...changes })
  } catch (error) {
    if (!isGone(error)) throw error
  }
}

export type ReadDocument = (reference: DocumentReference) => Promise<DocumentSnapshot>

/**
 * A reader that fetches each document once, and all that are asked for in one turn in one request.
 * It takes only these fields of each.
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

/** The copy for everybody and the whole one for the owner. */
export const twinsAt = (parent: DocumentReference, name: string, id: string) => ({
  open: parent.collection(name).doc(id),
  closed: parent.collection(`private_${name}`).doc(id),
})

export interface Writer {
  set(document: DocumentReference, values: object): void
  /** Leaves a document that was deleted meanwhile deleted. */
  update(document: DocumentReference, changes: object): void
  delete(document: DocumentReference): void
}

/**
 * A page of writes, each for itself; resolves when all are stored and fails when one did. All are in
 * the memory meanwhile: what has no bound is written page by page.
 */
export async function writeMany(write: (writer: Writer) => void): Promise<void> {
  const writer = database.bulkWriter()
  const failures: unknown[] = []
  writer.onWriteError(error => !isGone(error) && error.failedAttempts < 5)
  // Each write has a promise of its own: one that nobody hears failing ends the whole process.
  const hear = (written: Promise<unknown>): void =>
    void written.catch(error => isGone(error) || failures.push(error))
  write({
    set: (document, values) => hear(writer.set(document, values)),
    update: (document, changes) => hear(writer.update(document, { ...changes })),
    delete: document => hear(writer.delete(document)),
  })
  await writer.close()
  if (failures[0]) throw failures[0]
}

/** With a writer of its own: the library's shared one throws once the clock has been set back. */
export async function deleteTree(top: DocumentReference | CollectionReference): Promise<void> {
  const writer = database.bulkWriter()
  // After a slow answer the library waits for a last batch that is too short to be sent by itself.
  const pump = setInterval(() => writer.flush(), 1_000)
  await database.recursiveDelete(top, writer).finally(() => clearInterval(pump))
  await writer.close()
}

/** Deletes what a query finds, but nothing below. */
export async function deleteFound(source: Query): Promise<void> {
  const names = source.select()
  // Each page is gone when the next one is read.
  const readPage = async (length: number) => (await names.limit(length).get()).docs
  await takePages(EVERYTHING, readPage, page =>
    writeMany(writer => {
      for (const { ref } of page) writer.delete(ref)
    }),
  )
}
