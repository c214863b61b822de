/*
 * Turns the filter of a query request into a flat list of conditions that must all hold, each with
 * a `test` that can be run on a document. Values are compared through their sort keys, texts whose
 * order is the order of the values, so equality and ranges become plain text comparisons. Besides
 * its test, a condition can carry accepted keys or a bound, which describe it without running it.
 * Input that cannot be read is refused while the filters are built, before a document is tested.
 */
import type { RawValue } from './changes'
import { invalid } from './errors'
import { fieldAt, readFieldPath } from './field-paths'
import { aList, anObject, aText } from './input'
import { keyOf, NAN_KEY, NULL_KEY, referenceKey, typeOfKey } from './order'
import { type Candidate, ID, readerOf } from './shape'
import { readValue } from './values'

/** A condition that every result meets. Conditions joined by "or" form one filter with no field. */
export interface Filter {
  field?: string
  /** The keys of the accepted values, for "equal" and "in". */
  equal?: string[]
  /** The accepted value of "equal". */
  value?: RawValue
  /** For comparisons. Results are also sorted by this field. */
  bound?: { key: string; above: boolean; inclusive: boolean }
  /**
   * Set for conditions that exclude values, including "is not null" and "not in".
   */
  unequal?: boolean
  test(document: Candidate): boolean
}

/**
 * The position of a name is the number that clients may send for it, so the order must not change:
 * 5 is read as EQUAL.
 */
const OPERATORS = [
  '',
  'LESS_THAN',
  'LESS_THAN_OR_EQUAL',
  'GREATER_THAN',
  'GREATER_THAN_OR_EQUAL',
  'EQUAL',
  'NOT_EQUAL',
  'ARRAY_CONTAINS',
  'IN',
  'ARRAY_CONTAINS_ANY',
  'NOT_IN',
]
const UNARY_OPERATORS = ['', '', 'IS_NAN', 'IS_NULL', 'IS_NOT_NAN', 'IS_NOT_NULL']
const MAX_LISTED = 30

/** Clients send operators and directions as names or as numbers. */
export const nameOf = (value: unknown, names: string[]): string =>
  typeof value === 'number' ? (names[value] ?? '') : aText(value ?? '', 'An operator')

/** Returns the conditions that are joined by "and" at the top level. */
export function readFilters(input: unknown): Filter[] {
  if (!input) return []
  const { compositeFilter, unaryFilter, fieldFilter } = anObject(input, 'A filter')
  if (fieldFilter) return [readFieldFilter(anObject(fieldFilter, 'A filter'))]
  if (unaryFilter) return [readUnaryFilter(anObject(unaryFilter, 'A filter'))]

  const { op, filters } = anObject(compositeFilter, 'A filter')
  // Each inner filter becomes a group of its own, whose conditions must all hold. "And" merges the
  // groups into one list, so and(a, and(b, c)) gives a, b and c.
  const groups = aList(filters, 'Filters').map(readFilters)
  if (nameOf(op, ['', 'AND', 'OR']) !== 'OR') return groups.flat()
  // One matching group is enough. The result has no field, keys or bound, since no single one of
  // its conditions is sure to hold for a result.
  return [{ test: document => groups.some(group => group.every(filter => filter.test(document))) }]
}

function readUnaryFilter({ op, field }: Record<string, unknown>): Filter {
  const name = fieldName(field)
  switch (nameOf(op, UNARY_OPERATORS)) {
    case 'IS_NULL':
      return equals(name, { nullValue: null })
    case 'IS_NAN':
      return equals(name, { doubleValue: 'NaN' })
    case 'IS_NOT_NULL':
      // An empty list suffices, because `differs` already rejects null.
      return differs(name, [])
    case 'IS_NOT_NAN':
      return differs(name, [NAN_KEY])
    default:
      throw invalid(`Unknown operator: ${op}.`)
  }
}

function readFieldFilter({ op, field, value: input }: Record<string, unknown>): Filter {
  const name = fieldName(field)
  const value = readValue(input)
  const operator = nameOf(op, OPERATORS)
  switch (operator) {
    case 'EQUAL':
      return equals(name, value)
    case 'NOT_EQUAL':
      return differs(name, [filterKey(name, value)])
    // Repeated values give one key in `equal`. `value` stays unset, as no single value is known to
    // be in every result; the guard relies on that when it looks for fixed values.
    case 'IN': {
      const keys = listed(value).map(item => filterKey(name, item))
      return {
        field: name,
        equal: [...new Set(keys)],
        test: keyTest(name, key => keys.includes(key)),
      }
    }
    case 'NOT_IN':
      return differs(
        name,
        listed(value).map(item => filterKey(name, item)),
      )
    case 'ARRAY_CONTAINS':
      return contains(name, [keyOf(value)])
    case 'ARRAY_CONTAINS_ANY':
      return contains(name, listed(value).map(keyOf))
    case 'LESS_THAN':
    case 'LESS_THAN_OR_EQUAL':
    case 'GREATER_THAN':
    case 'GREATER_THAN_OR_EQUAL':
      // The side is read from the operator's name: GREATER_THAN_OR_EQUAL is above and inclusive,
      // LESS_THAN neither.
      return compares(name, filterKey(name, value), {
        above: operator.startsWith('GREATER'),
        inclusive: operator.endsWith('EQUAL'),
      })
    default:
      throw invalid(`Unknown operator: ${op}.`)
  }
}

function equals(field: string, value: RawValue): Filter {
  const wanted = filterKey(field, value)
  return { field, value, equal: [wanted], test: keyTest(field, key => key === wanted) }
}

/** Never matches documents in which the field is null or absent. */
function differs(field: string, keys: string[]): Filter {
  const test = keyTest(field, key => key !== NULL_KEY && !keys.includes(key))
  return { field, unequal: true, test }
}

/** Only values of the same type can be compared. */
function compares(
  field: string,
  limit: string,
  side: { above: boolean; inclusive: boolean },
): Filter {
  const type = typeOfKey(limit)
  const test = keyTest(field, key => {
    if (typeOfKey(key) !== type) return false
    // For `size >= 2`, 2 equals the limit and passes as inclusive, 2.5 passes because it lies
    // above, and 1 fails.
    return key === limit ? side.inclusive : key > limit === side.above
  })
  return { field, bound: { key: limit, ...side }, test }
}

function contains(field: string, keys: string[]): Filter {
  // Parsing the path here refuses a malformed one at once, and not for each document again.
  const path = readFieldPath(field)
  return {
    field,
    test({ fields }) {
      const value = fieldAt(fields, path)
      if (!value || !('arrayValue' in value)) return false
      return value.arrayValue.values.some(item => keys.includes(keyOf(item)))
    },
  }
}

function keyTest(field: string, test: (key: string) => boolean): Filter['test'] {
  const read = readerOf(field)
  return document => {
    const key = read(document)
    // An absent field has no key and fails whatever the test is, even "not equal".
    return key !== undefined && test(key)
  }
}

function listed(value: RawValue): RawValue[] {
  // A value that is no list counts as an empty one and is refused with the same message.
  const values = 'arrayValue' in value ? value.arrayValue.values : []
  if (!values.length || values.length > MAX_LISTED)
    throw invalid(`This filter needs a list of 1 to ${MAX_LISTED} values.`)
  return values
}

export const fieldName = (field: unknown) =>
  aText(anObject(field, 'A field').fieldPath, 'A field path')

/** Document ids are compared as paths below the database's root. */
export function filterKey(field: string, value: RawValue): string {
  if (field !== ID) return keyOf(value)
  if (!('referenceValue' in value)) throw invalid('An id is compared with a reference only.')
  // The first five parts are cut off: `projects/p/databases/d/documents/a/b` becomes `a/b`.
  return referenceKey(value.referenceValue.split('/').slice(5).join('/'))
}
