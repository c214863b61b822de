/**
 * Converts values to keys that sort in the database's order of values: by type, then by content. A
 * key is text with one byte per character. No key is a prefix of another, so joined keys sort by
 * their first part, then by the second, and so on.
 */
import type { Fields, RawValue } from './changes'

const TYPE = {
  null: '\x05',
  boolean: '\x0a',
  nan: '\x0d',
  number: '\x0f',
  timestamp: '\x14',
  string: '\x19',
  bytes: '\x1e',
  reference: '\x25',
  place: '\x2a',
  list: '\x32',
  map: '\x37',
}

/** Added to a prefix, it sorts after every key that starts with the prefix. */
export const LAST = '\xff'
export const NULL_KEY = TYPE.null
export const NAN_KEY = TYPE.nan

const LOWEST_TEXT = '\x00\x01'

export const typeOfKey = (key: string) => key[0]!

export function keyOf(value: RawValue): string {
  if ('stringValue' in value) return TYPE.string + textKey(value.stringValue)
  if ('integerValue' in value) return TYPE.number + numberKey(Number(value.integerValue))
  if ('timestampValue' in value) return TYPE.timestamp + timestampKey(value.timestampValue)
  if ('booleanValue' in value) return TYPE.boolean + (value.booleanValue ? '\x01' : '\x00')
  if ('nullValue' in value) return TYPE.null
  if ('doubleValue' in value)
    return value.doubleValue === 'NaN'
      ? TYPE.nan
      : TYPE.number + numberKey(Number(value.doubleValue))
  if ('referenceValue' in value) return referenceKey(value.referenceValue)
  if ('bytesValue' in value)
    return TYPE.bytes + ended(Buffer.from(value.bytesValue, 'base64').toString('latin1'))
  if ('geoPointValue' in value)
    return (
      TYPE.place +
      numberKey(value.geoPointValue.latitude) +
      numberKey(value.geoPointValue.longitude)
    )
  if ('arrayValue' in value) return `${TYPE.list}${value.arrayValue.values.map(keyOf).join('')}\x00`
  return `${TYPE.map}${mapKey(value.mapValue.fields)}\x00`
}

/** Sorts part by part, so that `a/b` comes before `a-/b`. */
export const referenceKey = (name: string) =>
  `${TYPE.reference}${name.split('/').map(idKey).join('')}\x00\x00`

/** Numeric ids sort first. No document has one, but the server library starts ranges with one. */
const idKey = (id: string) => (/^__id-?\d+__$/.test(id) ? LOWEST_TEXT : textKey(id))

/** Reverses the order of a key. */
export function invertKey(key: string): string {
  let inverted = ''
  for (let i = 0; i < key.length; i++) inverted += String.fromCharCode(255 - key.charCodeAt(i))
  return inverted
}

const mapKey = (fields: Fields) =>
  Object.entries(fields)
    .map(([name, value]) => [textKey(name), keyOf(value)] as const)
    .sort(([a], [b]) => (a < b ? -1 : 1))
    .map(([name, value]) => `\x01${name}${value}`)
    .join('')

const textKey = (text: string) =>
  Buffer.byteLength(text) === text.length && !text.includes('\x00')
    ? `${text}\x00\x01`
    : ended(Buffer.from(text, 'utf8').toString('latin1'))

const ended = (bytes: string) => `${bytes.replaceAll('\x00', '\x00\xff')}\x00\x01`

/** ISO timestamps sort correctly as text when their fractions have the same length. */
const timestampKey = (text: string) => `${text.slice(0, 19)}${text.slice(20, -1).padEnd(6, '0')}`

const numberBytes = Buffer.alloc(8)

function numberKey(number: number): string {
  numberBytes.writeDoubleBE(number + 0) // turns -0 into 0
  const negative = numberBytes[0]! & 0x80
  if (negative) for (let i = 0; i < 8; i++) numberBytes[i] = ~numberBytes[i]!
  else numberBytes[0]! |= 0x80
  return numberBytes.toString('latin1')
}
