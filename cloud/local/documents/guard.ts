/** Checks requests against `cloud/access.ts`. */
import { type AccessRow, type Action, accessTable, conditionOf } from '#cloud/access'
import type { Condition, Literal, Operand } from '#cloud/access-conditions'
import type { Caller } from './callers'
import type { Fields, RawValue } from './changes'
import { refused } from './errors'
import { fieldAt, readFieldPath } from './field-paths'
import { keyOf } from './order'
import type { Query } from './query'
import type { Change } from './store'
import type { StoredDocument } from './writes'

interface Facts {
  uid: string | null
  /** The parts of the path that the table writes in braces. */
  path: Record<string, string>
  /** The key of a stored field, undefined when it is absent. */
  stored: (field: string) => string | undefined
  before?: Fields
  after?: Fields
}

interface Place {
  row: AccessRow
  path: Facts['path']
}

const places = accessTable.map(row => ({ row, parts: row.path.split('/') }))

const isVariable = (part: string) => part.startsWith('{')

function findPlace(path: string): Place | undefined {
  const given = path.split('/')
  const found = places.find(
    ({ parts }) =>
      parts.length === given.length &&
      parts.every((part, i) => isVariable(part) || part === given[i]),
  )
  if (!found) return undefined
  const variables = found.parts.flatMap((part, i) =>
    isVariable(part) ? [[part.slice(1, -1), given[i]!]] : [],
  )
  return { row: found.row, path: Object.fromEntries(variables) }
}

/** Every place that a query reads from. */
function placesOf({ group, collection, collectionPath }: Query): Place[] {
  if (group) {
    return places
      .filter(({ parts }) => parts.at(-2) === collection)
      .map(({ row }) => ({ row, path: {} }))
  }
  const place = findPlace(`${collectionPath}/any`)
  return place ? [place] : []
}

export class Guard {
  constructor(private readonly enforced: boolean) {}

  mayRead(caller: Caller, path: string, document: StoredDocument | undefined): boolean {
    return this.allows(caller, 'get', path, document?.fields)
  }

  checkRead(caller: Caller, path: string, document: StoredDocument | undefined): void {
    if (!this.mayRead(caller, path, document)) throw refused()
  }

  checkWrite(caller: Caller, { path, before, after }: Change): void {
    const action = !after ? 'delete' : before ? 'update' : 'create'
    if (!this.allows(caller, action, path, before?.fields, after?.fields)) throw refused()
  }

  /** A query is judged by what it asks for, so that its results need no second look. */
  checkQuery(caller: Caller, query: Query): void {
    if (this.passes(caller)) return
    const asked = placesOf(query)
    const stored = (field: string) => {
      const filter = query.filters.find(({ equal, field: name }) => equal && name === field)
      return filter?.equal?.length === 1 ? filter.equal[0] : undefined
    }
    const isAllowed = ({ row, path }: Place) =>
      isMet(conditionOf(row, query.group ? 'group' : 'list'), { uid: caller.uid, path, stored })
    if (!asked.length || !asked.every(isAllowed)) throw refused()
  }

  private passes(caller: Caller): boolean {
    return !this.enforced || caller.isOwner
  }

  private allows(
    caller: Caller,
    action: Action,
    documentPath: string,
    before?: Fields,
    after?: Fields,
  ): boolean {
    if (this.passes(caller)) return true
    const place = findPlace(documentPath)
    if (!place) return false
    const stored = (field: string) => keyAt(before, field)
    const facts = { uid: caller.uid, path: place.path, stored, before, after }
    return isMet(conditionOf(place.row, action), facts)
  }
}

function isMet(condition: Condition, facts: Facts): boolean {
  if (condition === 'everybody') return true
  if (condition === 'nobody') return false
  if (condition === 'signedIn') return facts.uid !== null
  if ('all' in condition) return condition.all.every(part => isMet(part, facts))
  if ('some' in condition) return condition.some.some(part => isMet(part, facts))
  if ('not' in condition) return !isMet(condition.not, facts)
  if ('same' in condition) {
    const [left, right] = condition.same.map(operand => operandKey(operand, facts))
    return left !== undefined && left === right
  }
  const changed = changedFields(facts)
  return 'keeps' in condition
    ? !changed.some(field => condition.keeps.includes(field))
    : changed.every(field => condition.changesOnly.includes(field))
}

function operandKey(operand: Operand, facts: Facts): string | undefined {
  switch (operand.from) {
    case 'caller':
      return facts.uid === null ? undefined : literalKey(facts.uid)
    case 'path':
      return literalKey(facts.path[operand.name]!)
    case 'stored':
      return facts.stored(operand.name)
    case 'written':
      return keyAt(facts.after, operand.name)
    case 'literal':
      return literalKey(operand.value)
  }
}

function keyAt(fields: Fields | undefined, name: string): string | undefined {
  const value = fields && fieldAt(fields, readFieldPath(name))
  return value && keyOf(value)
}

function literalKey(value: Literal): string {
  if (value === null) return keyOf({ nullValue: null })
  if (typeof value === 'boolean') return keyOf({ booleanValue: value })
  return keyOf(typeof value === 'number' ? { doubleValue: value } : { stringValue: value })
}

function changedFields({ before = {}, after = {} }: Facts): string[] {
  const key = (value: RawValue | undefined) => value && keyOf(value)
  return [...new Set([...Object.keys(before), ...Object.keys(after)])].filter(
    field => key(fieldAt(before, [field])) !== key(fieldAt(after, [field])),
  )
}
