/*
 * Narrows the unknown parts of a request to usable types, or throws an error in which `what` names
 * the wrong part. The checks go one level deep: the members of an object or a list stay unknown
 * and need their own check.
 */
import { invalid } from './errors'

export type Input = Record<string, unknown>

export function anObject(value: unknown, what: string): Input {
  if (typeof value !== 'object' || value === null || Array.isArray(value))
    throw invalid(`${what} must be an object.`)
  return value as Input
}

export function aList(value: unknown, what: string): unknown[] {
  // Only a missing list counts as empty; null is refused.
  if (value === undefined) return []
  if (!Array.isArray(value)) throw invalid(`${what} must be a list.`)
  return value
}

export function aText(value: unknown, what: string): string {
  if (typeof value !== 'string') throw invalid(`${what} must be a text.`)
  return value
}

/** Clients send whole numbers plain, as text, or wrapped as `{ value }`. */
export function aCount(value: unknown, what: string): number | undefined {
  if (value === undefined || value === null) return undefined
  // "20" and `{ value: 20 }` both give 20.
  const count = Number(typeof value === 'object' ? (value as Input).value : value)
  if (!Number.isInteger(count) || count < 0) throw invalid(`${what} must be a whole number.`)
  return count
}

export function parseJson(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    throw invalid('The request is not valid JSON.')
  }
}
