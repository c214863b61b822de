/**
 * Scheduled work that can be more than one run gets through. It is cut into slots of time, each slot
 * into queries, each query into pages. `sweeps/{name}` says which page is next, so a run makes up
 * for those that were missed or ran out of time, and runs that overlap share the work.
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
  /** The field that the query cuts by a range, if any. */
  rangeField?: string
  /** Answers how many of the page failed. */
  work(page: QueryDocumentSnapshot[]): Promise<number>
}

interface Sweep {
  name: string
  /** The slot that has begun last. */
  currentSlot(): number
  /** How many slots before the current one are still worth doing. */
  makesUpFor: number
  partsOf(slot: number): SweepPart[]
}

interface Place {
  slot: number
  part: number
  /** The last document that was taken. */
  after: { path: string; value: unknown } | null
}

const PAGE_LENGTH = 250
/** Leaves a last page the time to finish before the function's timeout. */
const RUN_MILLISECONDS = 450_000

/** Room for a page's documents beside the libraries. */
export const sweepOptions = { timeZone: 'UTC', memory: '512MiB' } as const

export const sweepAt = (name: string) => database.doc(`sweeps/${name}`)

const startOf = (slot: number): Place => ({ slot, part: 0, after: null })

function findPlace(stored: DocumentSnapshot, current: number, makesUpFor: number): Place {
  const place = stored.data() as Place | undefined
  // Another run can be a slot ahead and through with it; more than that, and the clock was set back.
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

/** After a whole page of one person's comes the next person: nobody keeps the others waiting. */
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

/** False when another run has taken the page. */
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
 * Works until nothing is due or the time is up. A page is claimed before it is worked on: nothing is
 * done twice, and a run that dies loses that one page.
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
