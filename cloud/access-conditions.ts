/**
 * The vocabulary of `access.ts`. Conditions are data, so that the local cloud can evaluate them and
 * the rules of the hosted database can be generated from them.
 */
import { type Bound, fieldBounds } from '#/domain/bounds'
import type { FieldTable } from '#/domain/record'

export type Literal = string | number | boolean | null

export type Operand =
  | { from: 'caller' | 'session' }
  | { from: 'path' | 'stored' | 'written'; name: string }
  | { from: 'literal'; value: Literal }
  | { from: 'joined'; parts: Operand[] }

export interface Elsewhere {
  collection: string
  id: Operand
}

/**
 * The fields of a kind of document and what they can hold. 'moment' is a timestamp, and 'value' is
 * anything short, such as an id, a number or a flag.
 */
export type Shape = Record<string, Bound | 'moment' | 'value'>

/**
 * A condition that reads an absent field, or the caller when signed out, is neither true nor false,
 * even under `not`. Only a true condition grants access.
 */
export type Condition =
  | 'everybody'
  | 'signedIn'
  | 'nobody'
  /** The query has no offset. A hosted project bills skipped documents like read ones. */
  | 'skipsNothing'
  | { all: Condition[] }
  | { some: Condition[] }
  | { not: Condition }
  | { same: [Operand, Operand] }
  /** This field is absent or null after the write. */
  | { leavesEmpty: string }
  /** Once set, this timestamp can only become earlier (`movesBack`) or later (`movesOn`). */
  | { movesBack: string }
  | { movesOn: string }
  | { isNickname: string }
  /** The written field is the date in this part of the path. */
  | { dayOfPath: string; field: string }
  /** A document of a root collection exists. In a hosted project, checking this costs a read. */
  | { exists: Elsewhere }
  /** The document exists and this field is true. */
  | { flagged: Elsewhere; field: string }
  /** All changed fields are within bounds. Unchanged fields can be older than the bounds. */
  | { fits: Shape }
  /** None of these fields may change. */
  | { keeps: string[] }
  /** No other field may change. */
  | { changesOnly: string[] }

export const caller: Operand = { from: 'caller' }
/** When the caller signed in, in seconds since 1970. */
export const sessionStart: Operand = { from: 'session' }
/** A placeholder in the path, such as `{uid}`. */
export const inPath = (name: string): Operand => ({ from: 'path', name })
/** A field of the stored document. In a query, the value that the query filters by. */
export const stored = (name: string): Operand => ({ from: 'stored', name })
/** A field of the document after the write. */
export const written = (name: string): Operand => ({ from: 'written', name })

const toOperand = (value: Operand | Literal): Operand =>
  typeof value === 'object' && value !== null ? value : { from: 'literal', value }

export const joined = (...parts: (Operand | string)[]): Operand => ({
  from: 'joined',
  parts: parts.map(toOperand),
})

export const all = (...conditions: Condition[]): Condition => ({ all: conditions })
export const some = (...conditions: Condition[]): Condition => ({ some: conditions })
export const not = (condition: Condition): Condition => ({ not: condition })
export const keeps = (...fields: string[]): Condition => ({ keeps: fields })
export const changesOnly = (...fields: string[]): Condition => ({ changesOnly: fields })
export const leavesEmpty = (field: string): Condition => ({ leavesEmpty: field })
export const movesBack = (field: string): Condition => ({ movesBack: field })
export const movesOn = (field: string): Condition => ({ movesOn: field })
export const isNickname = (field: string): Condition => ({ isNickname: field })
export const isDayOfPath = (field: string, name: string): Condition => ({ dayOfPath: name, field })
export const exists = (collection: string, id: Operand): Condition => ({
  exists: { collection, id },
})
export const flagged = (collection: string, id: Operand, field: string): Condition => ({
  flagged: { collection, id },
  field,
})

const isMoment = (field: FieldTable[string]) => field.toCache(new Date(0)) === 0

export const shapeOf = ({ fields }: { fields: FieldTable }): Shape =>
  Object.fromEntries(
    Object.entries(fields).map(([name, field]) => [
      name,
      fieldBounds[name] ?? (isMoment(field) ? 'moment' : 'value'),
    ]),
  )

/** An absent field equals nothing, not even null. */
export const same = (operand: Operand, other: Operand | Literal): Condition => ({
  same: [operand, toOperand(other)],
})
