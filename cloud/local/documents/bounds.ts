/** Limits the size of written values, like the functions at the top of the hosted rules. */
import { type Bound, LONGEST_ADDRESS, MOST_ANSWERS, MOST_VALUES, SEPARATOR } from '#/domain/bounds'
import type { Shape } from '#cloud/access-conditions'
import type { Fields, RawValue } from './changes'

const isNull = (value: RawValue) => 'nullValue' in value
const isMoment = (value: RawValue) => isNull(value) || 'timestampValue' in value

/** Infinite for anything but texts, numbers, booleans and null. */
function lengthOf(value: RawValue): number {
  // Integers are strings in the protocol, so their digits can be counted directly. Other values
  // are measured by their text form, such as 4 for `true`.
  if ('stringValue' in value) return value.stringValue.length
  if ('integerValue' in value) return value.integerValue.length
  if ('doubleValue' in value) return String(value.doubleValue).length
  if ('booleanValue' in value) return String(value.booleanValue).length
  return isNull(value) ? 'null'.length : Number.POSITIVE_INFINITY
}

const sum = (lengths: number[]) => lengths.reduce((total, length) => total + length, 0)

/**
 * The length of the parts when joined into one text: 3 and 4 give 3 + 4 + 1 = 8. `Math.max` keeps
 * an empty list at 0 instead of subtracting a separator.
 */
const joinedLength = (lengths: number[], separator = ',') =>
  sum(lengths) + separator.length * Math.max(0, lengths.length - 1)

/**
 * Names count as well as values, so `{ a: 'xy' }` gives 1 and 2.
 */
const partsOf = (fields: Fields): number[] =>
  Object.entries(fields).flatMap(([name, value]) => [name.length, lengthOf(value)])

function isAddress(value: RawValue, pattern: string): boolean {
  // Stays undefined for other types, which are then matched as an empty text.
  const address = 'stringValue' in value ? value.stringValue : undefined
  return (
    address === '' ||
    (lengthOf(value) <= LONGEST_ADDRESS && new RegExp(`^(${pattern})$`).test(address ?? ''))
  )
}

function isWithin(value: RawValue, bound: Bound, before?: RawValue): boolean {
  if ('text' in bound) {
    // A text may keep the length that it already has, so documents above the bound can still be
    // edited but cannot grow.
    const held = before && 'stringValue' in before ? before.stringValue.length : 0
    return lengthOf(value) <= Math.max(bound.text, held)
  }
  // Texts are handled above, where null counts as four characters. Of the other kinds, only `maps`
  // refuses null.
  if (isNull(value)) return !('maps' in bound)
  if ('address' in bound) return isAddress(value, bound.address)
  if ('map' in bound) {
    if (!('mapValue' in value)) return false
    // The field named by `moment` is checked as a time and left out of the sum, since `lengthOf`
    // is infinite for timestamps.
    const { [bound.moment ?? '']: moment, ...fields } = value.mapValue.fields
    return (!moment || isMoment(moment)) && joinedLength(partsOf(fields)) <= bound.map
  }
  if (!('arrayValue' in value)) return false
  const { values } = value.arrayValue
  if ('list' in bound) return joinedLength(values.map(lengthOf), SEPARATOR) <= bound.list
  // An item that is not a map counts as infinite, which makes the whole list fail.
  const parts = values.map(item =>
    'mapValue' in item ? partsOf(item.mapValue.fields) : [Infinity],
  )
  return values.length <= MOST_ANSWERS && joinedLength(parts.flat()) <= bound.maps
}

export function fits(
  { before = {}, after = {} }: { before?: Fields; after?: Fields },
  changed: string[],
  shape: Shape,
): boolean {
  // Sums all `value` fields of the new document, including unchanged ones, because they share one
  // limit.
  const short = Object.keys(shape).flatMap(name => (shape[name] === 'value' && after[name]) || [])
  return (
    sum(short.map(lengthOf)) <= MOST_VALUES &&
    changed.every(name => {
      // A missing value means that the field was removed, which is allowed even without a bound.
      // `value` fields were already counted in the sum.
      const [value, bound] = [after[name], shape[name]]
      if (!value || bound === 'value') return true
      if (!bound) return false
      return bound === 'moment' ? isMoment(value) : isWithin(value, bound, before[name])
    })
  )
}
