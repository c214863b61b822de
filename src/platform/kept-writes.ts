/**
 * Keeps a write in the browser's synchronous storage until the cloud client has it on disk, which
 * takes it some hundred milliseconds: a tab that is closed right after a tap has lost nothing. What
 * is left over at the next start is written again, in its order, which changes nothing when the
 * client had it already.
 */
import { reportError } from './diagnostics'

const PREFIX = 'kept-write/'

export interface KeptWrite {
  kind: 'set' | 'update' | 'delete'
  path: string
  data?: object
  merge?: boolean
}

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

let count = 0

/** Returns what forgets the writes again. */
export function keepWrites(writes: KeptWrite[]): () => void {
  count += 1
  const key = `${PREFIX}${Date.now()}-${String(count).padStart(6, '0')}`
  try {
    localStorage.setItem(key, JSON.stringify(encode(writes)))
  } catch (error) {
    reportError(error, 'keepWrites')
  }
  return () => localStorage.removeItem(key)
}

/** The writes that the last run left over, oldest first. They are forgotten with the answer. */
export function takeKeptWrites(): KeptWrite[][] {
  const keys = Object.keys(localStorage).filter(key => key.startsWith(PREFIX))
  return keys.sort().map(key => {
    const text = localStorage.getItem(key)
    localStorage.removeItem(key)
    return JSON.parse(text ?? '[]', decode)
  })
}
