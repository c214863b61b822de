/** Validates callers' input. Ids and days become parts of paths, so nothing else must pass. */
import { HttpsError } from 'firebase-functions/v2/https'
import { dangerouslyStartOfDayLocal, formatDateId } from '#/domain/dates'

/** Parses valid input and throws on anything else. */
export type Reader<Value, Sent = Value> = (sent: Sent) => Value

export const invalid = (expected: string) =>
  new HttpsError('invalid-argument', `Expected ${expected}.`)

export const noInput: Reader<void> = () => undefined

/**
 * `never` as the parameter admits readers of every input type. `Values` and `Sent` then recover
 * the exact types of each reader.
 */
type Readers = Record<string, Reader<unknown, never>>
type Values<Given extends Readers> = { [Name in keyof Given]: ReturnType<Given[Name]> }
type Sent<Given extends Readers> = { [Name in keyof Given]: Parameters<Given[Name]>[0] }

export const fields =
  <Given extends Readers>(readers: Given): Reader<Values<Given>, Sent<Given>> =>
  (input: unknown) => {
    if (typeof input !== 'object' || input === null) throw invalid('an object')
    const given = input as Record<string, never>
    // Only the names in `readers` are looked up, so additional fields are dropped. A missing field
    // reaches its reader as undefined: `text` refuses it, `orNull` turns it into null.
    const read = Object.entries(readers).map(([name, reader]) => [name, reader(given[name]!)])
    return Object.fromEntries(read) as Values<Given>
  }

export const text: Reader<string> = (input: unknown) => {
  if (typeof input !== 'string') throw invalid('a text')
  return input
}

/** In bytes. The limit of the database. */
const LONGEST_ID = 1500

/**
 * A slash would add a segment to the path, and Firestore reserves `.`, `..` and names like
 * `__x__`. With the `u` flag, only unpaired surrogates are refused, so emoji pass. The length
 * counts UTF-8 bytes: 750 times `ä` fits, 751 times does not.
 */
export const isDocumentId = (id: string): boolean =>
  /^[^/\p{Surrogate}]+$/u.test(id) &&
  !/^(\.{1,2}|__.*__)$/s.test(id) &&
  Buffer.byteLength(id) <= LONGEST_ID

export const documentId: Reader<string> = input => {
  const id = text(input)
  if (!isDocumentId(id)) throw invalid('an id')
  return id
}

/**
 * Stricter than `documentId`, because Firebase account ids have at most 128 characters.
 */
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

/**
 * Passes only if `formatDateId` turns the day back into the same text, so an id made from the
 * result equals the input.
 */
export const calendarDay: Reader<Date, string> = input => {
  const id = text(input)
  if (!isCalendarDay(id)) throw invalid('a calendar date')
  return toDay(id)
}

/**
 * The length is checked before any entry is read, so an oversized list costs no further work. One
 * invalid entry refuses the whole list.
 */
export const listOf =
  <Value, Sent>(read: Reader<Value, Sent>, most: number): Reader<Value[], Sent[]> =>
  input => {
    if (!Array.isArray(input)) throw invalid('a list')
    if (input.length > most) throw invalid(`a list of at most ${most}`)
    return input.map(entry => read(entry))
  }

/**
 * The loose comparison also covers undefined, so a field that was left out counts as null. An
 * empty text still goes to `read`.
 */
export const orNull =
  <Value, Sent>(read: Reader<Value, Sent>): Reader<Value | null, Sent | null> =>
  input =>
    input == null ? null : read(input)

export const oneOf =
  <Value extends string>(...values: Value[]): Reader<Value> =>
  input => {
    // Compares strictly and returns the declared value, without converting the input.
    const value = values.find(known => known === input)
    if (!value) throw invalid(`one of ${values.join(', ')}`)
    return value
  }
