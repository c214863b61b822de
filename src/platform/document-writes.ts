/**
 * The client's write functions. Each one first stores the write where a closing tab cannot lose it
 * (`kept-writes.ts`), except for increments, which would count twice if they were repeated.
 */
import {
  type CollectionReference,
  type DocumentReference,
  doc,
  FieldValue,
  type Firestore,
  getDocFromCache,
  increment,
  runTransaction as runClientTransaction,
  type SetOptions,
  writeBatch as writeClientBatch,
} from 'firebase/firestore'
import { currentUser } from './accounts'
import { reportError } from './diagnostics'
import { hasClientEnded } from './frozen-page'
import { type KeptWrite, keepWrites, takeKeptWrites, writerOf } from './kept-writes'
import { makeRoomForWrite } from './storage-room'

export interface WriteBatch {
  set(reference: DocumentReference, data: object, options?: SetOptions): WriteBatch
  update(reference: DocumentReference, data: object): WriteBatch
  delete(reference: DocumentReference): WriteBatch
  commit(): Promise<void>
}

const canKeep = typeof localStorage !== 'undefined'

const isCounting = ({ data = {} }: KeptWrite): boolean =>
  Object.values(data).some(value => value instanceof FieldValue)

/** The cloud rejects writes by anybody else. */
const isOfCurrentUser = (writes: KeptWrite[]): boolean =>
  [undefined, currentUser()?.uid].includes(writerOf(writes))

const unsent = new Set<Promise<void>>()

/** The number of writes by this page that the cloud has not acknowledged. */
export const countUnsent = (): number => unsent.size

export function writeBatch(database: Firestore, by = currentUser()?.uid): WriteBatch {
  const batch = writeClientBatch(database)
  const writes: KeptWrite[] = []
  return {
    set(reference, data, options = {}) {
      writes.push({ kind: 'set', path: reference.path, data, merge: 'merge' in options, by })
      batch.set(reference, data, options)
      return this
    },
    update(reference, data) {
      writes.push({ kind: 'update', path: reference.path, data, by })
      batch.update(reference, data)
      return this
    },
    delete(reference) {
      writes.push({ kind: 'delete', path: reference.path, by })
      batch.delete(reference)
      return this
    },
    commit() {
      const [first] = writes
      makeRoomForWrite()
      const letGo = canKeep && first && !writes.some(isCounting) ? keepWrites(writes) : undefined
      const committed = batch.commit()
      unsent.add(committed)
      let isStored = true
      const letSent = () => unsent.delete(committed)
      committed.then(letSent, ({ code }) => {
        letSent()
        // The client had no access to its storage, and has dropped the write.
        isStored = code !== 'unavailable'
      })
      // The client handles requests in order. Once it answers this read, it has read the session,
      // and the write above is on disk.
      const handOver = () => letGo?.(isStored && isOfCurrentUser(writes) && !hasClientEnded())
      if (letGo) getDocFromCache(doc(database, first!.path)).then(handOver, handOver)
      return committed
    },
  }
}

export const setDoc = (reference: DocumentReference, data: object, options?: SetOptions) =>
  writeBatch(reference.firestore).set(reference, data, options).commit()

export const updateDoc = (reference: DocumentReference, data: object) =>
  writeBatch(reference.firestore).update(reference, data).commit()

export const deleteDoc = (reference: DocumentReference) =>
  writeBatch(reference.firestore).delete(reference).commit()

export async function addDoc(to: CollectionReference, data: object): Promise<DocumentReference> {
  const reference = doc(to)
  await setDoc(reference, data)
  return reference
}

/** Renews the session first, because a transaction that fails to do so breaks the client. */
export const runTransaction: typeof runClientTransaction = async (...given) => {
  await currentUser()?.getIdToken()
  return runClientTransaction(...given)
}

/**
 * Repeats writes that the last run could not pass on to the client. Runs at the start, before
 * anything is read, and again when a user signs in whose writes have been waiting.
 */
export function repeatKeptWrites(database: Firestore, userUid?: string): void {
  if (!canKeep) return
  for (const writes of takeKeptWrites(userUid)) {
    const batch = writeBatch(database, writerOf(writes))
    for (const { kind, path, merge, counts = {}, ...write } of writes) {
      const reference = doc(database, path)
      const raised = Object.entries(counts).map(([name, count]) => [name, increment(count)])
      const data = { ...write.data, ...Object.fromEntries(raised) }
      if (kind === 'set') batch.set(reference, data, merge ? { merge } : {})
      else if (kind === 'update') batch.update(reference, data)
      else batch.delete(reference)
    }
    batch.commit().catch(error => isOfCurrentUser(writes) && reportError(error, 'repeatKeptWrites'))
  }
}
