/*
 * Turns the writes of a request into objects that compute a document's next state, without
 * touching the store. `readWrite` checks the input and returns the path, a change, its transforms
 * and a precondition. Unless the write is a verification, the store then calls `applyWrite`, which
 * runs the change and after it the transforms, and calls `check` itself. Operands and masks are
 * read in the first step, so malformed ones fail before anything is applied.
 */
import type { Fields, RawValue } from './changes'
import { invalid, StatusError } from './errors'
import { type FieldPath, fieldAt, readFieldPath, withField } from './field-paths'
import { aList, anObject } from './input'
import type { Names } from './names'
import { keyOf } from './order'
import { toMicros } from './times'
import { readFields, readValue } from './values'

export interface StoredDocument {
  path: string
  fields: Fields
  /** Microseconds since 1970. */
  createTime: number
  updateTime: number
}

/**
 * `before` is missing if the document is created, `after` if it is deleted.
 */
export interface Change {
  path: string
  before?: StoredDocument
  after?: StoredDocument
}

export interface Commit {
  /** Microseconds since 1970. */
  time: number
  changes: Change[]
  /** One list per write. */
  transformResults: RawValue[][]
  /** Resolves when the commit is on the disk. */
  flushed: Promise<void>
}

export interface Write {
  path: string
  /** Returns the fields before transforms, or undefined to delete the document. */
  change(before: Fields | undefined): Fields | undefined
  transforms: Transform[]
  /** Whether the precondition expects a stored document, so that the rules for updates apply. */
  presumesStored?: boolean
  check(before: StoredDocument | undefined): void
  /** Writes nothing. Transactions use it to check what they have read. */
  isVerification?: boolean
}

interface Transform {
  path: FieldPath
  /**
   * `held` is undefined if the document lacks the field.
   */
  apply(held: RawValue | undefined, now: RawValue): RawValue
  /** Whether the client gets null instead of the new value. */
  silent: boolean
}

export function readWrite(input: unknown, names: Names): Write {
  const write = anObject(input, 'A write')
  const { update, transform } = write
  if (update !== undefined) {
    const { name, fields } = anObject(update, 'An update')
    return {
      path: names.documentPath(name),
      change: readUpdate(readFields(fields), write.updateMask),
      transforms: aList(write.updateTransforms, 'Transforms').map(readTransform),
      ...readPrecondition(write.currentDocument),
    }
  }
  if (transform !== undefined) {
    const { document, fieldTransforms } = anObject(transform, 'A transform')
    return {
      path: names.documentPath(document),
      // A transform of a missing document starts from no fields and so creates it.
      change: before => before ?? {},
      transforms: aList(fieldTransforms, 'Transforms').map(readTransform),
      ...readPrecondition(write.currentDocument),
    }
  }
  // Whatever is not an update, a transform or a delete is read as a verification.
  const isDelete = write.delete !== undefined
  return {
    path: names.documentPath(isDelete ? write.delete : write.verify),
    change: before => (isDelete ? undefined : before),
    isVerification: !isDelete,
    transforms: [],
    ...readPrecondition(write.currentDocument),
  }
}

/** With a mask, only the fields that it names change. If the update lacks one, it is removed. */
function readUpdate(fields: Fields, mask: unknown): Write['change'] {
  // Without a mask, the update replaces the whole document.
  if (mask === undefined || mask === null) return () => fields
  const paths = aList(anObject(mask, 'A mask').fieldPaths, 'The fields of a mask')
  // With the mask `a, b` and the update `{a: 1}`, a stored `{b: 2, c: 3}` becomes `{a: 1, c: 3}`.
  const changes = paths.map(readFieldPath).map(path => ({ path, value: fieldAt(fields, path) }))
  return before =>
    changes.reduce((all, { path, value }) => withField(all, path, value), before ?? {})
}

function readPrecondition(input: unknown): Pick<Write, 'presumesStored' | 'check'> {
  // Leaves `presumesStored` out, so that the store goes by whether the document exists.
  if (!input) return { check: () => {} }
  const { exists, updateTime } = anObject(input, 'A precondition')
  const expected = updateTime === undefined ? undefined : toMicros(String(updateTime))
  return {
    presumesStored: exists !== false,
    check(before) {
      if (exists === true && !before) throw new StatusError('NOT_FOUND', 'No document to update.')
      if (exists === false && before)
        throw new StatusError('ALREADY_EXISTS', 'Document already exists.')
      // Also fails for a missing document, whose time is undefined, and for one that an earlier
      // write of the same commit changed, because it already has the new time.
      if (expected !== undefined && before?.updateTime !== expected)
        throw new StatusError('FAILED_PRECONDITION', 'The document has changed since it was read.')
    },
  }
}

function readTransform(input: unknown): Transform {
  const { fieldPath, ...operation } = anObject(input, 'A transform')
  const [name, operand] = Object.entries(operation)[0] ?? []
  const read = name ? TRANSFORMS[name] : undefined
  if (!read) throw invalid(`Unknown transform: "${name}".`)
  return {
    path: readFieldPath(fieldPath),
    apply: read(operand),
    silent: name === 'appendMissingElements' || name === 'removeAllFromArray',
  }
}

/**
 * Each entry takes its operand once and returns the function that is later applied to the held
 * value.
 */
const TRANSFORMS: Record<string, (operand: unknown) => Transform['apply']> = {
  setToServerValue: () => (_, now) => now,
  increment: operand => {
    const amount = readNumber(operand)
    // A missing field, or one that holds no number, starts at the amount.
    return held => (isNumber(held) ? add(held, amount) : amount)
  },
  maximum: operand => {
    const limit = readNumber(operand)
    // Sort keys let integers and doubles be compared. On a tie the held value stays, and with it
    // its type.
    return held => (isNumber(held) && keyOf(held) >= keyOf(limit) ? held : limit)
  },
  minimum: operand => {
    const limit = readNumber(operand)
    return held => (isNumber(held) && keyOf(held) <= keyOf(limit) ? held : limit)
  },
  appendMissingElements: operand => {
    const added = readItems(operand)
    return held => {
      const values = itemsOf(held)
      const keys = new Set(values.map(keyOf))
      // `keys.add` returns the set, which is truthy, so the filter also records each new item:
      // `[1]` with `[1, 2, 2]` becomes `[1, 2]`.
      const missing = added.filter(item => !keys.has(keyOf(item)) && keys.add(keyOf(item)))
      return { arrayValue: { values: [...values, ...missing] } }
    }
  },
  removeAllFromArray: operand => {
    // Removes every copy. A field that is missing or holds no list becomes an empty list.
    const keys = new Set(readItems(operand).map(keyOf))
    return held => ({
      arrayValue: { values: itemsOf(held).filter(item => !keys.has(keyOf(item))) },
    })
  },
}

type NumberValue = Extract<RawValue, { integerValue: string } | { doubleValue: unknown }>

const isNumber = (value: RawValue | undefined): value is NumberValue =>
  value !== undefined && ('integerValue' in value || 'doubleValue' in value)

function readNumber(input: unknown): NumberValue {
  const value = readValue(input)
  if (!isNumber(value)) throw invalid('This transform needs a number.')
  return value
}

const INTEGER_LIMIT = 2n ** 63n

/** Integers stay integers, limited to 64 bits. */
function add(a: NumberValue, b: NumberValue): RawValue {
  if ('integerValue' in a && 'integerValue' in b) {
    const sum = BigInt(a.integerValue) + BigInt(b.integerValue)
    // Stops at the limits instead of wrapping around: 2 ** 63 - 1 plus 1 stays 2 ** 63 - 1.
    const highest = sum >= INTEGER_LIMIT ? INTEGER_LIMIT - 1n : sum
    return { integerValue: String(highest < -INTEGER_LIMIT ? -INTEGER_LIMIT : highest) }
  }
  // One double makes the sum a double. `Number` also reads the texts `NaN` and `Infinity`.
  const [x, y] = [a, b].map(value => Number(Object.values(value)[0])) as [number, number]
  const sum = x + y
  // JSON has no NaN or infinities, so they are kept as text.
  return { doubleValue: Number.isFinite(sum) ? sum : (String(sum) as 'NaN' | 'Infinity') }
}

/**
 * Wraps the operand as a list value, so that `readValue` applies the same checks as to any other
 * list.
 */
const readItems = (operand: unknown): RawValue[] => itemsOf(readValue({ arrayValue: operand }))

const itemsOf = (value: RawValue | undefined): RawValue[] =>
  value && 'arrayValue' in value ? value.arrayValue.values : []

/** If there is nothing to store, the returned `fields` are the stored object itself. */
export function applyWrite(
  write: Write,
  before: StoredDocument | undefined,
  now: RawValue,
): { fields: Fields | undefined; transformResults: RawValue[] } {
  let fields = write.change(before?.fields)
  const transformResults = write.transforms.map(({ path, apply, silent }) => {
    // Each transform sees the fields that the change and the earlier transforms left, so two
    // increments of one field add up.
    const value = apply(fieldAt(fields ?? {}, path), now)
    fields = withField(fields ?? {}, path, value)
    return silent ? { nullValue: null } : value
  })
  return { fields, transformResults }
}
