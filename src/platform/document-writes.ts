/**
 * The client's writing functions, each of which first puts its write where a closing tab cannot
 * lose it (`kept-writes.ts`). One that counts up is not kept: written twice it would count twice.
 */
import {
  type CollectionReference,
  type DocumentReference,
  doc,
  FieldValue,
  type Firestore,
  getDocFromCache,
  type SetOptions,
  writeBatch as writeClientBatch,
} from 'firebase/firestore'
import { reportError } from './diagnostics'
import { type KeptWrite, keepWrites, takeKeptWrites } from './kept-writes'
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

export function writeBatch(database: Firestore): WriteBatch {
  const batch = writeClientBatch(database)
  const writes: KeptWrite[] = []
  return {
    set(reference, data, options = {}) {
      writes.push({ kind: 'set', path: reference.path, data, merge: 'merge' in options })
      batch.set(reference, data, options)
      return this
    },
    update(reference, data) {
      writes.push({ kind: 'update', path: reference.path, data })
      batch.update(reference, data)
      return this
    },
    delete(reference) {
      writes.push({ kind: 'delete', path: reference.path })
      batch.delete(reference)
      return this
    },
    commit() {
      const [first] = writes
      makeRoomForWrite()
      const forget = canKeep && first && !writes.some(isCounting) ? keepWrites(writes) : undefined
      const committed = batch.commit()
      // The client works in turn: when it answers this, the write before it is on disk.
      if (forget) getDocFromCache(doc(database, first!.path)).then(forget, forget)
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

/** Writes again what the last run could not hand over any more. */
export function repeatKeptWrites(database: Firestore): void {
  if (!canKeep) return
  for (const writes of takeKeptWrites()) {
    const batch = writeBatch(database)
    for (const { kind, path, data = {}, merge } of writes) {
      const reference = doc(database, path)
      if (kind === 'set') batch.set(reference, data, merge ? { merge } : {})
      else if (kind === 'update') batch.update(reference, data)
      else batch.delete(reference)
    }
    batch.commit().catch(error => reportError(error, 'repeatKeptWrites'))
  }
}
