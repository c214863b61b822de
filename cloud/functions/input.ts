/** Readers for what callers send. Ids and days become parts of paths, so nothing else may pass. */
import { HttpsError } from 'firebase-functions/v2/https'
import { dangerouslyStartOfDayLocal, formatDateId } from '#/domain/dates'

export type Reader<Value> = (input: unknown) => Value

export const invalid = (expected: string) =>
  new HttpsError('invalid-argument', `Expected ${expected}.`)

export const noInput: Reader<void> = () => undefined

export const fields =
  <Values>(readers: { [Name in keyof Values]: Reader<Values[Name]> }): Reader<Values> =>
  input => {
    if (typeof input !== 'object' || input === null) throw invalid('an object')
    const given = input as Record<string, unknown>
    const names = Object.keys(readers) as (keyof Values & string)[]
    return Object.fromEntries(names.map(name => [name, readers[name](given[name])])) as Values
  }

export const text: Reader<string> = input => {
  if (typeof input !== 'string') throw invalid('a text')
  return input
}

/** In bytes; the database takes no more. */
const LONGEST_ID = 1500

export const isDocumentId = (id: string): boolean =>
  /^[^/\p{Surrogate}]+$/u.test(id) &&
  !/^(\.{1,2}|__.*__)$/s.test(id) &&
  Buffer.byteLength(id) <= LONGEST_ID

export const documentId: Reader<string> = input => {
  const id = text(input)
  if (!isDocumentId(id)) throw invalid('an id')
  return id
}

export const accountId: Reader<string> = input => {
  const id = documentId(input)
  if (id.length > 128) throw invalid('the id of an account')
  return id
}

export const email: Reader<string> = input => {
  const address = text(input)
  if (!/^[^\s@]+@[^\s@]+$/.test(address)) throw invalid('an e-mail address')
  return address.toLowerCase()
}

const toDay = (id: string) => dangerouslyStartOfDayLocal(new Date(id))

/** `yyyy-MM-dd` */
export const isCalendarDay = (id: string): boolean =>
  /^\d{4}-\d\d-\d\d$/.test(id) && formatDateId(toDay(id)) === id

export const calendarDay: Reader<Date> = input => {
  const id = text(input)
  if (!isCalendarDay(id)) throw invalid('a calendar date')
  return toDay(id)
}

export const listOf =
  <Value>(read: Reader<Value>, most = Number.POSITIVE_INFINITY): Reader<Value[]> =>
  input => {
    if (!Array.isArray(input)) throw invalid('a list')
    if (input.length > most) throw invalid(`a list of at most ${most}`)
    return input.map(read)
  }

export const orNull =
  <Value>(read: Reader<Value>): Reader<Value | null> =>
  input =>
    input == null ? null : read(input)

export const oneOf =
  <Value extends string>(...values: Value[]): Reader<Value> =>
  input => {
    const value = values.find(known => known === input)
    if (!value) throw invalid(`one of ${values.join(', ')}`)
    return value
  }
