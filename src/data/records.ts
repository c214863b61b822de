/** Documents in, record classes out: what every repository reads and listens with. */
import { dangerouslyStartOfDayUTC } from '#/domain/dates'
import { chunkArray } from '#/domain/lists'
import type { RecordKind } from '#/domain/record'
import { readRecords } from '#/domain/routines/record-lists'
import { reportError } from '#/platform/diagnostics'
import {
  collection,
  type DocumentReference,
  database,
  doc,
  getCountFromServer,
  getDoc,
  getDocs,
  onSnapshot,
  type Query,
  type QueryConstraint,
  type QuerySnapshot,
  query,
  type Unsubscribe,
  type WriteBatch,
  where,
  writeBatch,
} from '#/platform/documents'
import { reported } from './calls'

// Never keep what these return: after a sign-out the database is another one.
export const collectionAt = (path: string) => collection(database, path)
export const documentAt = (path: string) => doc(database, path)

export async function list<Item>(
  label: string,
  Kind: RecordKind<Item>,
  source: Query,
  read = getDocs,
): Promise<Item[]> {
  const { docs } = await reported(label, read(source))
  return readRecords(Kind, docs, label)
}

export async function find<Item>(
  label: string,
  Kind: RecordKind<Item>,
  reference: DocumentReference,
): Promise<Item | null> {
  const snapshot = await reported(label, getDoc(reference))
  return snapshot.exists() ? (Kind.from(snapshot) as Item) : null
}

export async function count(label: string, source: Query): Promise<number> {
  const answer = await reported(label, getCountFromServer(source))
  return answer.data().count
}

/**
 * Hands every state that a listener tells to the callback, until the returned function is called.
 * Reading a state may take further reads; one that was overtaken meanwhile is dropped.
 */
export function follow<State, Result>(
  label: string,
  subscribe: (next: (state: State) => void, fail: (error: unknown) => void) => Unsubscribe,
  read: (state: State) => Result | Promise<Result>,
  callback: (result: Result) => void,
): Unsubscribe {
  let latest = 0
  const report = (error: unknown) => reportError(error, label)
  const stop = subscribe(async state => {
    latest += 1
    const turn = latest
    try {
      const result = await read(state)
      if (turn === latest) callback(result)
    } catch (error) {
      report(error)
    }
  }, report)
  return () => {
    latest = -1
    stop()
  }
}

/** Calls back with all items of a query, now and after every change. */
export const listen = <Item>(
  label: string,
  Kind: RecordKind<Item>,
  source: Query,
  callback: (items: Item[]) => void,
  fill: (items: Item[]) => Item[] | Promise<Item[]> = items => items,
): Unsubscribe =>
  follow(
    label,
    (next: (state: QuerySnapshot) => void, fail) => onSnapshot(source, next, fail),
    ({ docs }) => fill(readRecords(Kind, docs, label)),
    callback,
  )

/** Conditions on a day field; a bound that is not given does not limit. */
export const days = (
  field: string,
  bounds: { from?: Date; to?: Date; after?: Date; on?: Date },
): QueryConstraint[] =>
  (
    [
      ['>=', bounds.from],
      ['<=', bounds.to],
      ['>', bounds.after],
      ['==', bounds.on],
    ] as const
  ).flatMap(([operator, date]) =>
    date ? [where(field, operator, dangerouslyStartOfDayUTC(date))] : [],
  )

const VALUES_PER_QUERY = 10

/** The documents whose field holds any of the values, however many there are. */
export async function listIn<Item>(
  label: string,
  Kind: RecordKind<Item>,
  source: Query,
  field: string,
  values: string[],
): Promise<Item[]> {
  const pages = await Promise.all(
    chunkArray(values, VALUES_PER_QUERY).map(chunk =>
      list(label, Kind, query(source, where(field, 'in', chunk))),
    ),
  )
  return pages.flat()
}

const WRITES_PER_BATCH = 500

/**
 * Writes many items, each wholly or not at all. The first batch starts at once, so that a tap's
 * write is in the client's queue before the app can be closed.
 */
export async function writeAll<Item>(
  label: string,
  items: Item[],
  write: (batch: WriteBatch, item: Item) => void,
  writesPerItem = 1,
): Promise<void> {
  for (const chunk of chunkArray(items, WRITES_PER_BATCH / writesPerItem)) {
    const batch = writeBatch(database)
    for (const item of chunk) write(batch, item)
    await reported(label, batch.commit())
  }
}
