/** Evaluates the conditions of `cloud/access.ts` as the hosted rules do. */
import { isNickname } from '#/domain/people/profile-form'
import type { Condition, Elsewhere, Literal, Operand } from '#cloud/access-conditions'
import { fits } from './bounds'
import type { Fields, RawValue } from './changes'
import { fieldAt, readFieldPath } from './field-paths'
import { keyOf, NULL_KEY } from './order'

export interface Facts {
  uid: string | null
  signedInAt?: number
  /** The values of the placeholders in the table's path, such as `{uid}`. */
  path: Record<string, string>
  /** A field of the stored document, or for a query the value that its filters require. */
  stored(field: string): RawValue | undefined
  /**
   * Returns the fields of another document by its path, or undefined, which an "exists" condition
   * counts as absent.
   */
  lookUp(path: string): Fields | undefined
  /** The offset of a query. */
  skipped?: number
  /**
   * Absent when a document is created, just as "after" is absent when it is deleted. Conditions
   * about a change depend on this difference.
   */
  before?: Fields
  after?: Fields
}

/** Undefined where the hosted rules would raise an error. */
type Verdict = boolean | undefined

export const valueAt = (fields: Fields | undefined, name: string): RawValue | undefined =>
  fields && fieldAt(fields, readFieldPath(name))

/**
 * Values are compared by their keys, which are strings, so that === and <= work on them. A missing
 * value stays undefined and therefore differs from a stored null.
 */
const key = (value: RawValue | undefined) => value && keyOf(value)

const textOf = (value: RawValue | undefined) =>
  value && 'stringValue' in value ? value.stringValue : undefined

/**
 * Walks the condition recursively and returns true, false, or undefined for an error. An undefined
 * verdict must not be turned into false on the way, because a surrounding "not" would then make it
 * true and grant access.
 */
export function judge(condition: Condition, facts: Facts): Verdict {
  if (condition === 'everybody') return true
  if (condition === 'nobody') return false
  if (condition === 'signedIn') return facts.uid !== null
  // Outside a query "skipped" is undefined, so this is false and not an error.
  if (condition === 'skipsNothing') return facts.skipped === 0
  if ('all' in condition) return judgeUntil(false, condition.all, facts)
  if ('some' in condition) return judgeUntil(true, condition.some, facts)
  if ('not' in condition) {
    const verdict = judge(condition.not, facts)
    return verdict === undefined ? undefined : !verdict
  }
  if ('same' in condition) {
    const [left, right] = condition.same.map(operand => key(evaluate(operand, facts)))
    // A missing side is an error, even if both are missing. Otherwise two absent fields would
    // count as the same.
    return left === undefined || right === undefined ? undefined : left === right
  }
  if ('leavesEmpty' in condition)
    return (key(valueAt(facts.after, condition.leavesEmpty)) ?? NULL_KEY) === NULL_KEY
  if ('movesBack' in condition || 'movesOn' in condition) {
    const field = 'movesBack' in condition ? condition.movesBack : condition.movesOn
    const [before, after] = [facts.before, facts.after].map(
      fields => key(valueAt(fields, field)) ?? NULL_KEY,
    ) as [string, string]
    // A null or missing date on either side permits the move. Otherwise the keys are compared:
    // from 8 to 14 January, movesOn holds and movesBack does not, while an unchanged date passes
    // both.
    if (before === NULL_KEY || after === NULL_KEY) return true
    return 'movesBack' in condition ? after <= before : after >= before
  }
  if ('isNickname' in condition) {
    const text = textOf(valueAt(facts.after, condition.isNickname))
    return text === undefined ? undefined : isNickname(text)
  }
  if ('dayOfPath' in condition)
    return isDay(facts.path[condition.dayOfPath]!, valueAt(facts.after, condition.field))
  if ('exists' in condition) return askElsewhere(condition.exists, facts, Boolean)
  if ('flagged' in condition) {
    // A missing document or field has the key undefined, which differs from the key of true. The
    // verdict is then false, not an error.
    const isSet = (fields?: Fields) => key(valueAt(fields, condition.field)) === key(toValue(true))
    return askElsewhere(condition.flagged, facts, isSet)
  }
  const changed = changedFields(facts)
  if ('fits' in condition) return fits(facts, changed, condition.fits)
  // Without a stored document there is nothing to keep or change, so both remaining conditions
  // raise an error on creation. "fits" is judged before this line because it also applies to new
  // documents.
  if (!facts.before) return undefined
  return 'keeps' in condition
    ? !changed.some(field => condition.keeps.includes(field))
    : changed.every(field => condition.changesOnly.includes(field))
}

/** One part with the deciding verdict is enough, even if other parts raise errors. */
function judgeUntil(deciding: boolean, parts: Condition[], facts: Facts): Verdict {
  // Starts with the verdict that holds if no part decides: an empty "all" is true and an empty
  // "some" is false. An error replaces it but does not end the loop. For "all", the parts error
  // and false give false, whereas error and true give undefined.
  let verdict: Verdict = !deciding
  for (const part of parts) {
    const ofPart = judge(part, facts)
    if (ofPart === deciding) return deciding
    if (ofPart === undefined) verdict = undefined
  }
  return verdict
}

function askElsewhere(
  { collection, id }: Elsewhere,
  facts: Facts,
  ask: (fields: Fields | undefined) => boolean,
): Verdict {
  const name = textOf(evaluate(id, facts))
  // An empty name or one with a slash would make a path that points to something other than a
  // document of this collection, so it counts as an error.
  return name && !name.includes('/') ? ask(facts.lookUp(`${collection}/${name}`)) : undefined
}

function isDay(id: string, value: RawValue | undefined): Verdict {
  if (!value || !('timestampValue' in value)) return undefined
  // Zero fractions are dropped first: 2024-01-08T00:00:00.000Z becomes 2024-01-08T00:00:00Z and
  // matches the id 2024-01-08. Another time of that day does not match.
  return value.timestampValue.replace(/\.0+Z$/, 'Z') === `${id}T00:00:00Z`
}

function evaluate(operand: Operand, facts: Facts): RawValue | undefined {
  switch (operand.from) {
    case 'caller':
      return facts.uid === null ? undefined : toValue(facts.uid)
    case 'session':
      return facts.signedInAt === undefined ? undefined : toValue(facts.signedInAt)
    case 'path':
      return toValue(facts.path[operand.name]!)
    case 'stored':
      return facts.stored(operand.name)
    case 'written':
      return valueAt(facts.after, operand.name)
    case 'literal':
      return toValue(operand.value)
    case 'joined': {
      const texts = operand.parts.map(part => textOf(evaluate(part, facts)))
      // One part that is missing or not a string spoils the whole text. A session time is a
      // number, so it cannot be joined.
      return texts.includes(undefined) ? undefined : toValue(texts.join(''))
    }
  }
}

function toValue(value: Literal): RawValue {
  if (value === null) return { nullValue: null }
  if (typeof value === 'boolean') return { booleanValue: value }
  return typeof value === 'number' ? { doubleValue: value } : { stringValue: value }
}

function changedFields({ before = {}, after = {} }: Facts): string[] {
  // Compares top-level fields, so a change inside a map is reported under the map's name. The name
  // is passed as a one-element path, which keeps a dot in it from being read as nesting. Deleting
  // a document reports all its fields.
  return [...new Set([...Object.keys(before), ...Object.keys(after)])].filter(
    field => key(fieldAt(before, [field])) !== key(fieldAt(after, [field])),
  )
}
