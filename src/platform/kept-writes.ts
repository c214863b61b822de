/**
 * Keeps a write in the browser's synchronous storage until the cloud client has it on disk, which
 * takes a few hundred milliseconds. That way, a tab that is closed right after a tap loses nothing.
 * The next start repeats the remaining writes in their order, which is harmless if the client
 * already had them. If their author has been signed out since, they wait until the author signs in
 * again. So do writes that the client had not sent when its cache was deleted.
 */
import { reportError } from './diagnostics'

const PREFIX = 'kept-write/'

export interface KeptWrite {
  kind: 'set' | 'update' | 'delete'
  path: string
  data?: object
  merge?: boolean
  /** Increments by field name. */
  counts?: Record<string, number>
  /** The user who was signed in. Undefined while the client was still reading the session. */
  by?: string
  /** Waits for its author, who has been signed out and is the only one who can send it. */
  waits?: boolean
}

/** The author if known, or else the owner of the document. */
export const writerOf = ([first]: KeptWrite[]): string | undefined =>
  first?.by ?? /^users\/([^/]+)/.exec(first?.path ?? '')?.[1]

/** Whether a value contains any text other than ids from its path. */
const areWords = (value: unknown, path: string): boolean =>
  typeof value === 'string'
    ? value !== '' && !path.split('/').includes(value)
    : Object.values(Object(value)).some(held => areWords(held, path))

/** Whether the write contains something that the user wrote, not only data about this device. */
export const holdsWords = ({ data, path }: KeptWrite): boolean =>
  !path.startsWith('push_tokens/') && areWords(data, path)

/** JSON has neither dates nor NaN, which is the ratio of a day without habits. */
const encoders = {
  $date: (value: unknown) => (value instanceof Date ? value.getTime() : undefined),
  $number: (value: unknown) =>
    typeof value === 'number' && !Number.isFinite(value) ? String(value) : undefined,
}
const decoders: Record<string, (encoded: unknown) => unknown> = {
  $date: encoded => new Date(encoded as number),
  $number: Number,
}

function encode(value: unknown): unknown {
  for (const [mark, encodeValue] of Object.entries(encoders)) {
    const encoded = encodeValue(value)
    if (encoded !== undefined) return { [mark]: encoded }
  }
  if (Array.isArray(value)) return value.map(encode)
  if (typeof value !== 'object' || value === null) return value
  return Object.fromEntries(Object.entries(value).map(([name, held]) => [name, encode(held)]))
}

const decode = (_name: string, value: unknown): unknown => {
  const [mark, ...others] = Object.keys(Object(value))
  const decodeValue = mark && others.length === 0 ? decoders[mark] : undefined
  return decodeValue ? decodeValue((value as Record<string, unknown>)[mark!]) : value
}

const keptKeys = () => Object.keys(localStorage).filter(key => key.startsWith(PREFIX))

/** An unreadable entry counts as empty. */
function read(key: string): KeptWrite[] {
  try {
    const writes: KeptWrite[] = JSON.parse(localStorage.getItem(key) ?? '[]', decode)
    return writes.filter(({ path }) => typeof path === 'string')
  } catch (error) {
    reportError(error, 'readKeptWrites')
    return []
  }
}

const store = (key: string, writes: KeptWrite[]) =>
  localStorage.setItem(key, JSON.stringify(encode(writes)))

/** What remains of an older write after a newer one to the same document. */
function overtake(older: KeptWrite, newer: KeptWrite): KeptWrite[] {
  if (older.path !== newer.path) return [older]
  const replacesAll = newer.kind === 'delete' || (newer.kind === 'set' && !newer.merge)
  if (replacesAll || (older.kind === 'delete' && newer.kind === 'set')) return []
  const shared = Object.entries(newer.data ?? {}).filter(([name]) => name in (older.data ?? {}))
  return [{ ...older, data: { ...older.data, ...Object.fromEntries(shared) } }]
}

const ownKeys = new Set<string>()

/** The next start repeats the writes of closed tabs, which must not undo these newer ones. */
function overtakeLeftOvers(writes: KeptWrite[]): void {
  for (const key of keptKeys().filter(other => !ownKeys.has(other))) {
    let left = read(key)
    for (const newer of writes) left = left.flatMap(older => overtake(older, newer))
    store(key, left)
  }
}

let count = 0

/** The returned function deletes the writes, or leaves them for the next start. */
export function keepWrites(writes: KeptWrite[]): (isHandedOver: boolean) => void {
  count += 1
  const key = `${PREFIX}${Date.now()}-${String(count).padStart(6, '0')}`
  try {
    overtakeLeftOvers(writes)
    ownKeys.add(key)
    store(key, writes)
  } catch (error) {
    reportError(error, 'keepWrites')
  }
  return isHandedOver => {
    ownKeys.delete(key)
    if (isHandedOver) localStorage.removeItem(key)
  }
}

/** For writes that the client has not sent when its cache is deleted. */
export function keepForReturn(batches: KeptWrite[][]): void {
  for (const writes of batches) keepWrites(writes.map(write => ({ ...write, waits: true })))(false)
}

/**
 * Returns and deletes the writes that earlier pages have left, oldest first: those of one user, or
 * all that do not wait for their author.
 */
export const takeKeptWrites = (userUid?: string): KeptWrite[][] =>
  keptKeys()
    .filter(key => !ownKeys.has(key))
    .sort()
    .flatMap(key => {
      const writes = read(key)
      if (userUid ? writerOf(writes) !== userUid : writes[0]?.waits) return []
      localStorage.removeItem(key)
      return [writes]
    })
