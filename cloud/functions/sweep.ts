/**
 * Scheduled work that can take more than one run. It is divided into time slots, each slot into
 * queries, and each query into pages. `sweeps/{name}` stores which page is next. This way a run
 * catches up after missed or unfinished ones, and overlapping runs share the work.
 */
import {
  type DocumentSnapshot,
  FieldPath,
  GrpcStatus,
  type Query,
  type QueryDocumentSnapshot,
} from 'firebase-admin/firestore'
import { database } from './setup'

export interface SweepPart {
  query: Query
  /** The field that the query filters by a range, if any. */
  rangeField?: string
  /** Returns how many documents of the page failed. */
  work(page: QueryDocumentSnapshot[]): Promise<number>
}

interface Sweep {
  name: string
  /** The latest slot that has begun. */
  currentSlot(): number
  /** How many slots before the current one are still worth doing. */
  makesUpFor: number
  partsOf(slot: number): SweepPart[]
}

interface Place {
  slot: number
  part: number
  /** The last document of the claimed pages. */
  after: { path: string; value: unknown } | null
}

const PAGE_LENGTH = 250
/** Leaves the last page time to finish before the function's timeout. */
const RUN_MILLISECONDS = 450_000

/** Enough memory for a page of documents besides the libraries. */
export const sweepOptions = { timeZone: 'UTC', memory: '512MiB' } as const

export const sweepAt = (name: string) => database.doc(`sweeps/${name}`)

const startOf = (slot: number): Place => ({ slot, part: 0, after: null })

function findPlace(stored: DocumentSnapshot, current: number, makesUpFor: number): Place {
  const place = stored.data() as Place | undefined
  // Another run can have finished the next slot. A later place means that the clock was set back.
  if (!place || place.slot > current + 2) return startOf(current)
  return place.slot < current - makesUpFor ? startOf(current - makesUpFor) : place
}

async function readPage({ query, rangeField }: SweepPart, { after }: Place) {
  const ordered = (rangeField ? query.orderBy(rangeField) : query).orderBy(FieldPath.documentId())
  const rest = after
    ? ordered.startAfter(...(rangeField ? [after.value] : []), database.doc(after.path))
    : ordered
  return (await rest.limit(PAGE_LENGTH).get()).docs
}

const personOf = ({ ref }: QueryDocumentSnapshot) => ref.path.split('/').slice(0, 2).join('/')

/** If a page is full of one person's documents, skips to the next person to keep nobody waiting. */
function pathAfter(page: QueryDocumentSnapshot[], last: QueryDocumentSnapshot): string {
  const person = personOf(last)
  return person === personOf(page[0]!) ? `${person}/~/~` : last.ref.path
}

function placeAfter(page: QueryDocumentSnapshot[], place: Place, parts: SweepPart[]): Place {
  const last = page[PAGE_LENGTH - 1]
  if (!last) {
    const part = place.part + 1
    return part < parts.length ? { ...place, part, after: null } : startOf(place.slot + 1)
  }
  const { rangeField } = parts[place.part]!
  return {
    ...place,
    after: { path: pathAfter(page, last), value: rangeField ? last.get(rangeField) : null },
  }
}

/** Returns false if another run has claimed the page. */
async function claim(stored: DocumentSnapshot, next: Place): Promise<boolean> {
  try {
    if (stored.exists) await stored.ref.update({ ...next }, { lastUpdateTime: stored.updateTime })
    else await stored.ref.create(next)
    return true
  } catch (error) {
    const { code } = error as { code?: GrpcStatus }
    if (code === GrpcStatus.FAILED_PRECONDITION || code === GrpcStatus.ALREADY_EXISTS) return false
    throw error
  }
}

/**
 * Works until nothing is due or time runs out. Each page is claimed before the work on it begins,
 * so nothing is done twice, and a run that crashes loses only that page.
 */
export async function sweep({ name, currentSlot, makesUpFor, partsOf }: Sweep): Promise<void> {
  const end = performance.now() + RUN_MILLISECONDS
  let failures = 0
  while (performance.now() < end) {
    const stored = await sweepAt(name).get()
    const current = currentSlot()
    const place = findPlace(stored, current, makesUpFor)
    if (place.slot > current) break
    const parts = partsOf(place.slot)
    const part = parts[place.part]!
    const page = await readPage(part, place)
    const isOurs = await claim(stored, placeAfter(page, place, parts))
    if (isOurs && page.length > 0) failures += await part.work(page)
  }
  if (failures) throw new Error(`${name} left out ${failures}.`)
}
