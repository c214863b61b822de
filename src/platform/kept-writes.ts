/**
 * Keeps a write in the browser's synchronous storage until the cloud client has it on disk, which
 * takes it some hundred milliseconds: a tab that is closed right after a tap has lost nothing. What
 * is left over at the next start is written again, in its order, which changes nothing when the
 * client had it already. Where its person's session has ended meanwhile it waits for them, and so does
 * what the client had not sent by then.
 */
import { reportError } from './diagnostics'

const PREFIX = 'kept-write/'

export interface KeptWrite {
  kind: 'set' | 'update' | 'delete'
  path: string
  data?: object
  merge?: boolean
  /** By how much fields go up. */
  counts?: Record<string, number>
  /** Who was signed in; nobody while the client still reads the stored session. */
  by?: string
  /** Only they can send it: their session is over. */
  waits?: boolean
}

/** What nobody is known to have written is of the person below whose document it stands. */
export const writerOf = ([first]: KeptWrite[]): string | undefined =>
  first?.by ?? /^users\/([^/]+)/.exec(first?.path ?? '')?.[1]

/** Ids tell nothing that the write's place does not. */
const areWords = (value: unknown, path: string): boolean =>
  typeof value === 'string'
    ? value !== '' && !path.split('/').includes(value)
    : Object.values(Object(value)).some(held => areWords(held, path))

/** Whether whoever reads it learns what its person has written, and not only where this device is. */
export const holdsWords = ({ data, path }: KeptWrite): boolean =>
  !path.startsWith('push_tokens/') && areWords(data, path)

/** JSON knows neither dates nor the ratio of a day without habits. */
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

/** A text that cannot be read counts as no write. */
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

/** What is left of an older write when a newer one of the same document has come. */
function overtake(older: KeptWrite, newer: KeptWrite): KeptWrite[] {
  if (older.path !== newer.path) return [older]
  const replacesAll = newer.kind === 'delete' || (newer.kind === 'set' && !newer.merge)
  if (replacesAll || (older.kind === 'delete' && newer.kind === 'set')) return []
  const shared = Object.entries(newer.data ?? {}).filter(([name]) => name in (older.data ?? {}))
  return [{ ...older, data: { ...older.data, ...Object.fromEntries(shared) } }]
}

const ownKeys = new Set<string>()

/** What a closed tab has left over is written at the next start, and must not undo these. */
function overtakeLeftOvers(writes: KeptWrite[]): void {
  for (const key of keptKeys().filter(other => !ownKeys.has(other))) {
    let left = read(key)
    for (const newer of writes) left = left.flatMap(older => overtake(older, newer))
    store(key, left)
  }
}

let count = 0

/** Returns what lets go of the writes: they are forgotten, or left over for their person. */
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

/** For what the client has not sent when its copies are deleted. */
export function keepForReturn(batches: KeptWrite[][]): void {
  for (const writes of batches) keepWrites(writes.map(write => ({ ...write, waits: true })))(false)
}

/**
 * What was left over, oldest first, by one person or by whoever uses the browser now. It is forgotten
 * with the answer.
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
