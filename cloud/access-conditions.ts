/**
 * The words that `access.ts` is written in. Conditions are data, so that the local cloud can check
 * them and the deployable rules can be printed from them.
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
 * The fields that a kind of document has, with what each may hold. 'moment' is a time, 'value' what
 * is short by itself.
 */
export type Shape = Record<string, Bound | 'moment' | 'value'>

/**
 * A condition that reads what is not there (an absent field, the caller who is not signed in) is
 * neither true nor false, and stays so under `not`. Only what is true allows.
 */
export type Condition =
  | 'everybody'
  | 'signedIn'
  | 'nobody'
  /** The query begins with its first result: a project bills those that it skips as if it read them. */
  | 'skipsNothing'
  | { all: Condition[] }
  | { some: Condition[] }
  | { not: Condition }
  | { same: [Operand, Operand] }
  /** The written document lacks this field, or has null in it. */
  | { leavesEmpty: string }
  /** This moment may only become an earlier one, or only a later one, once it is told. */
  | { movesBack: string }
  | { movesOn: string }
  /** This written text may be a name (`isNickname`). */
  | { isNickname: string }
  /** The written field is the calendar day that this part of the path spells. */
  | { dayOfPath: string; field: string }
  /** A document of a root collection is there. A hosted project bills a read for asking. */
  | { exists: Elsewhere }
  /** The same, and it has true in this field. */
  | { flagged: Elsewhere; field: string }
  /** Whatever the write changes fits. Fields that it leaves alone may be from before the bounds. */
  | { fits: Shape }
  /** None of these fields may change. */
  | { keeps: string[] }
  /** No other field may change. */
  | { changesOnly: string[] }

/** The account that asks. */
export const caller: Operand = { from: 'caller' }
/** When the caller has signed in, in seconds since 1970. */
export const sessionStart: Operand = { from: 'session' }
/** A part of the path that the table writes in braces. */
export const inPath = (name: string): Operand => ({ from: 'path', name })
/** A field of the document as it is; in a query, the value that the query asks for. */
export const stored = (name: string): Operand => ({ from: 'stored', name })
/** A field of the document as the write would leave it. */
export const written = (name: string): Operand => ({ from: 'written', name })

const toOperand = (value: Operand | Literal): Operand =>
  typeof value === 'object' && value !== null ? value : { from: 'literal', value }

/** Texts, one after the other. */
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

/** What a record class writes. */
export const shapeOf = ({ fields }: { fields: FieldTable }): Shape =>
  Object.fromEntries(
    Object.entries(fields).map(([name, field]) => [
      name,
      fieldBounds[name] ?? (isMoment(field) ? 'moment' : 'value'),
    ]),
  )

/** An absent field is the same as nothing, not even as null. */
export const same = (operand: Operand, other: Operand | Literal): Condition => ({
  same: [operand, toOperand(other)],
})
