/** Documents in, record classes out: what every repository reads and listens with. */
import { dangerouslyStartOfDayUTC } from '#/domain/dates'
import type { RecordSnapshot } from '#/domain/record'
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
  query,
  type Unsubscribe,
  type WriteBatch,
  where,
  writeBatch,
} from '#/platform/documents'
import { reported } from './calls'

/** A record class, seen from the side that reads documents. */
export type RecordKind<Item> = (new (
  input: never,
) => Item) & {
  from(snapshot: RecordSnapshot): unknown
}

export const collectionAt = (path: string) => collection(database, path)
export const documentAt = (path: string) => doc(database, path)

/** One unreadable document is reported and left out; the others stand. */
const readAll = <Item>(label: string, Kind: RecordKind<Item>, documents: RecordSnapshot[]) =>
  documents.flatMap(snapshot => {
    try {
      return [Kind.from(snapshot) as Item]
    } catch (error) {
      reportError(error, `${label} ${snapshot.ref.path}`)
      return []
    }
  })

export async function list<Item>(
  label: string,
  Kind: RecordKind<Item>,
  source: Query,
): Promise<Item[]> {
  const { docs } = await reported(label, getDocs(source))
  return readAll(label, Kind, docs)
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
 * Hands every state of a query to the callback, until the returned function is called. `fill` may
 * read more before it does; a state that was overtaken meanwhile is dropped.
 */
export function listen<Item>(
  label: string,
  Kind: RecordKind<Item>,
  source: Query,
  callback: (items: Item[]) => void,
  fill?: (items: Item[]) => Promise<Item[]>,
): Unsubscribe {
  let latest = 0
  const stop = onSnapshot(
    source,
    async ({ docs }) => {
      const items = readAll(label, Kind, docs)
      if (!fill) return callback(items)
      latest += 1
      const turn = latest
      try {
        const filled = await fill(items)
        if (turn === latest) callback(filled)
      } catch (error) {
        reportError(error, label)
      }
    },
    error => reportError(error, label),
  )
  return () => {
    latest = -1
    stop()
  }
}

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

export const chunkArray = <Item>(items: Item[], size: number): Item[][] =>
  Array.from({ length: Math.ceil(items.length / size) }, (_, index) =>
    items.slice(index * size, (index + 1) * size),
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
