/**
 * Reads the writes that the browser's document client has not sent, so that they outlast its cache
 * (`kept-writes.ts`). The client does not expose them, so they are read directly from its storage.
 */
import type { KeptWrite } from './kept-writes'

interface Value {
  nullValue?: null
  booleanValue?: boolean
  integerValue?: string | number
  doubleValue?: string | number
  timestampValue?: string
  stringValue?: string
  arrayValue?: { values?: Value[] }
  mapValue?: { fields?: Fields }
}

type Fields = Record<string, Value>

interface StoredWrite {
  delete?: string
  update?: { name: string; fields?: Fields }
  updateMask?: { fieldPaths?: string[] }
  updateTransforms?: { fieldPath: string; increment?: Value }[]
  currentDocument?: { exists?: boolean }
}

interface StoredBatch {
  /** Empty for writes that were repeated while nobody was signed in. Those are already kept. */
  userId: string
  mutations: StoredWrite[]
}

function decode(value: Value): unknown {
  if (value.timestampValue !== undefined) return new Date(value.timestampValue)
  if (value.arrayValue) return (value.arrayValue.values ?? []).map(decode)
  if (value.mapValue) return decodeAll(value.mapValue.fields)
  const number = value.integerValue ?? value.doubleValue
  if (number !== undefined) return Number(number)
  return value.stringValue ?? value.booleanValue ?? null
}

const decodeAll = (fields: Fields = {}): Record<string, unknown> =>
  Object.fromEntries(Object.entries(fields).map(([name, value]) => [name, decode(value)]))

const valueAt = (data: Record<string, unknown>, path: string): unknown =>
  path.split('.').reduce<unknown>((held, name) => Object(held)[name.replaceAll('`', '')], data)

const readPath = (name: string): string => name.split('/documents/')[1]!

function readWrite(write: StoredWrite, by: string): KeptWrite {
  if (!write.update) return { kind: 'delete', path: readPath(write.delete!), by }
  const { updateMask, updateTransforms = [], currentDocument } = write
  const path = readPath(write.update.name)
  const data = decodeAll(write.update.fields)
  const counts = Object.fromEntries(
    updateTransforms.flatMap(({ fieldPath, increment }) =>
      increment ? [[fieldPath, Number(decode(increment))]] : [],
    ),
  )
  if (!currentDocument?.exists)
    return { kind: 'set', path, data, merge: updateMask !== undefined, counts, by }
  const changed = (updateMask?.fieldPaths ?? []).map(field => [field, valueAt(data, field)])
  return { kind: 'update', path, data: Object.fromEntries(changed), counts, by }
}

const settled = <Result>(request: IDBRequest<Result>): Promise<Result> =>
  new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(request.error)
  })

/** Oldest first, grouped by batch. A running client can add more at any moment. */
export async function readUnsentWrites(projectId: string): Promise<KeptWrite[][]> {
  const database = await settled(indexedDB.open(`firestore/[DEFAULT]/${projectId}/main`))
  try {
    // Without a client, nothing has been stored.
    if (!database.objectStoreNames.contains('mutations')) return []
    const stored = database.transaction('mutations').objectStore('mutations').getAll()
    const batches: StoredBatch[] = await settled(stored)
    return batches
      .filter(({ userId }) => userId)
      .map(({ userId, mutations }) => mutations.map(write => readWrite(write, userId)))
  } finally {
    database.close()
  }
}
