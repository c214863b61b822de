/**
 * The words that `access.ts` is written in. Conditions are data, so that the local cloud can check
 * them and the deployable rules can be printed from them.
 */
export type Literal = string | number | boolean | null

export type Operand =
  | { from: 'caller' }
  | { from: 'path' | 'stored' | 'written'; name: string }
  | { from: 'literal'; value: Literal }

export type Condition =
  | 'everybody'
  | 'signedIn'
  | 'nobody'
  | { all: Condition[] }
  | { some: Condition[] }
  | { not: Condition }
  | { same: [Operand, Operand] }
  /** None of these fields may change. */
  | { keeps: string[] }
  /** No other field may change. */
  | { changesOnly: string[] }

/** The account that asks. */
export const caller: Operand = { from: 'caller' }
/** A part of the path that the table writes in braces. */
export const inPath = (name: string): Operand => ({ from: 'path', name })
/** A field of the document as it is; in a query, the value that the query asks for. */
export const stored = (name: string): Operand => ({ from: 'stored', name })
/** A field of the document as the write would leave it. */
export const written = (name: string): Operand => ({ from: 'written', name })

export const all = (...conditions: Condition[]): Condition => ({ all: conditions })
export const some = (...conditions: Condition[]): Condition => ({ some: conditions })
export const not = (condition: Condition): Condition => ({ not: condition })
export const keeps = (...fields: string[]): Condition => ({ keeps: fields })
export const changesOnly = (...fields: string[]): Condition => ({ changesOnly: fields })

/** An absent field is the same as nothing, not even as null. */
export const same = (operand: Operand, other: Operand | Literal): Condition => ({
  same: [
    operand,
    typeof other === 'object' && other !== null ? other : { from: 'literal', value: other },
  ],
})
