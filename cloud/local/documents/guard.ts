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
  path: Record<string, string>
  /** A field's value as a key, undefined when it is absent. */
  stored: (field: string) => string | undefined
  before?: Fields
  after?: Fields
}

const SEGMENTS = accessTable.map(row => ({ row, parts: row.path.split('/') }))

const isVariable = (part: string) => part.startsWith('{')

function findRow(path: string): { row: AccessRow; path: Record<string, string> } | undefined {
  const given = path.split('/')
  const found = SEGMENTS.find(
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

export class Guard {
  constructor(private readonly enforced: boolean) {}

  mayRead(caller: Caller, path: string, document: StoredDocument | undefined): boolean {
    return this.allows(caller, 'get', path, { before: document?.fields })
  }

  checkRead(caller: Caller, path: string, document: StoredDocument | undefined): void {
    if (!this.mayRead(caller, path, document)) throw refused()
  }

  /** A query is judged by what it asks for, so that its results need no second look. */
  checkQuery(caller: Caller, query: Query): void {
    const stored = (field: string) => {
      const filter = query.filters.find(({ equal, field: name }) => equal && name === field)
      return filter?.equal?.length === 1 ? filter.equal[0] : undefined
    }
    const asked = query.group
      ? accessTable.filter(({ path }) => path.split('/').at(-2) === query.collection)
      : []
    const allowed = query.group
      ? asked.length > 0 &&
        asked.every(row => this.meets(caller, conditionOf(row, 'group'), { path: {}, stored }))
      : this.allows(caller, 'list', `${query.collectionPath}/*`, {}, stored)
    if (!allowed && this.enforced && !caller.isOwner) throw refused()
  }

  checkWrite(caller: Caller, { path, before, after }: Change): void {
    const action = !after ? 'delete' : before ? 'update' : 'create'
    if (!this.allows(caller, action, path, { before: before?.fields, after: after?.fields }))
      throw refused()
  }

  private allows(
    caller: Caller,
    action: Action,
    path: string,
    fields: Pick<Facts, 'before' | 'after'>,
    stored = (field: string) => keyAt(fields.before, field),
  ): boolean {
    if (!this.enforced || caller.isOwner) return true
    const found = findRow(path)
    return (
      found !== undefined &&
      this.meets(caller, conditionOf(found.row, action), { path: found.path, stored, ...fields })
    )
  }

  private meets(caller: Caller, condition: Condition, facts: Omit<Facts, 'uid'>): boolean {
    return isMet(condition, { uid: caller.uid, ...facts })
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
