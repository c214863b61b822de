/*
 * Turns the values that clients send into one checked, normal form, and measures documents before
 * they are stored. `readFields` and `readValue` call each other down through maps and lists and
 * build every value anew, so that only known properties get through. `writeFields` goes the other
 * way, from checked fields to stored text.
 */
import type { Fields, RawValue } from './changes'
import { invalid } from './errors'
import { aList, anObject, aText } from './input'
import { normalTimestamp } from './times'

/**
 * A field of the document has depth 0; each list or map around a value adds 1.
 */
const MAX_DEPTH = 20
const MAX_DOCUMENT_BYTES = 1024 * 1024
const INTEGER_LIMIT = 2n ** 63n

export function readFields(input: unknown, depth = 0): Fields {
  const entries = Object.entries(anObject(input ?? {}, 'Fields'))
  if (entries.some(([name]) => !name)) throw invalid('A field name is empty.')
  return Object.fromEntries(entries.map(([name, value]) => [name, readValue(value, depth)]))
}

export function readValue(input: unknown, depth = 0): RawValue {
  const [entry, ...more] = Object.entries(anObject(input, 'A value'))
  if (!entry || more.length) throw invalid('A value must have exactly one type.')
  // Comes before the content is read, so that input nested too deeply ends the recursion.
  if (depth > MAX_DEPTH) throw invalid('Values are nested more than 20 deep.')
  const [type, content] = entry
  switch (type) {
    case 'nullValue':
      return { nullValue: null }
    case 'booleanValue':
      if (typeof content !== 'boolean') throw invalid('A boolean value must be true or false.')
      return { booleanValue: content }
    case 'integerValue':
      return { integerValue: readInteger(content) }
    case 'doubleValue':
      return { doubleValue: readDouble(content) }
    case 'timestampValue':
      return { timestampValue: normalTimestamp(aText(content, 'A timestamp')) }
    case 'stringValue':
      return { stringValue: aText(content, 'A text value') }
    case 'bytesValue':
      // Decoding and encoding again gives equal bytes equal texts: `-_8` and `+/8=` both become
      // `+/8=`.
      return {
        bytesValue: Buffer.from(aText(content, 'A bytes value'), 'base64').toString('base64'),
      }
    case 'referenceValue':
      return { referenceValue: aText(content, 'A reference') }
    case 'geoPointValue': {
      const { latitude = 0, longitude = 0 } = anObject(content, 'A place')
      if (typeof latitude !== 'number' || typeof longitude !== 'number')
        throw invalid('A place needs two numbers.')
      return { geoPointValue: { latitude, longitude } }
    }
    case 'arrayValue': {
      const values = aList(anObject(content, 'A list value').values, 'The values of a list')
      return { arrayValue: { values: values.map(value => readListItem(value, depth + 1)) } }
    }
    case 'mapValue':
      return { mapValue: { fields: readFields(anObject(content, 'A map').fields, depth + 1) } }
    default:
      throw invalid(`Unknown type of value: "${type}".`)
  }
}

function readListItem(input: unknown, depth: number): RawValue {
  const value = readValue(input, depth)
  if ('arrayValue' in value) throw invalid('A list cannot hold a list directly.')
  return value
}

/**
 * Accepts a number or text and returns text, because a JavaScript number is exact only up to 2 **
 * 53. `007` becomes `7` and `-0` becomes `0`.
 */
function readInteger(content: unknown): string {
  const text = String(content)
  if (!/^-?\d{1,19}$/.test(text)) throw invalid(`"${text.slice(0, 40)}" is not a whole number.`)
  const integer = BigInt(text)
  // The range is not symmetric: -(2 ** 63) is allowed, 2 ** 63 is not.
  if (integer >= INTEGER_LIMIT || integer < -INTEGER_LIMIT)
    throw invalid(`${text} is too large for a whole number.`)
  return String(integer)
}

function readDouble(content: unknown): number | 'NaN' | 'Infinity' | '-Infinity' {
  if (content === 'NaN' || content === 'Infinity' || content === '-Infinity') return content
  // Empty text stays text and is refused below; `Number` would make it 0.
  const number = typeof content === 'string' && content ? Number(content) : content
  if (typeof number !== 'number' || !Number.isFinite(number))
    throw invalid('A number value must be a number.')
  return number
}

/** Converts the fields to the stored JSON. Counts their exact size only when it could matter. */
export function writeFields(fields: Fields): string {
  const text = JSON.stringify(fields)
  // The JSON text is longer than the counted size, since it adds quotes and type names. If it
  // fits, the slower count can be skipped.
  if (Buffer.byteLength(text) > MAX_DOCUMENT_BYTES && sizeOfFields(fields) > MAX_DOCUMENT_BYTES)
    throw invalid('The document is larger than 1,048,576 bytes.')
  return text
}

/**
 * Each name costs its bytes plus 1: a field `a` with the text `hi` counts 2 + 3 = 5.
 */
const sizeOfFields = (fields: Fields): number =>
  Object.entries(fields).reduce(
    (sum, [name, value]) => sum + Buffer.byteLength(name) + 1 + sizeOf(value),
    0,
  )

function sizeOf(value: RawValue): number {
  if ('nullValue' in value || 'booleanValue' in value) return 1
  if ('stringValue' in value) return Buffer.byteLength(value.stringValue) + 1
  // Counts the decoded bytes, not the base64 text.
  if ('bytesValue' in value) return Buffer.byteLength(value.bytesValue, 'base64')
  if ('referenceValue' in value) return Buffer.byteLength(value.referenceValue) + 1
  if ('geoPointValue' in value) return 16
  if ('arrayValue' in value)
    return value.arrayValue.values.reduce((sum, item) => sum + sizeOf(item), 0)
  if ('mapValue' in value) return sizeOfFields(value.mapValue.fields)
  // What is left are integers, doubles and timestamps, at 8 bytes each.
  return 8
}
