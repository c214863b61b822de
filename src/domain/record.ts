import {
  dangerouslyStartOfDayLocal,
  dangerouslyStartOfDayUTC,
  deserializeDate,
  deserializeDay,
  serializeDate,
} from './dates'
import { safeParseJSON } from './json'

/**
 * The shared base of all stored documents. A record class is a table of its fields and a few rules:
 *
 *     export class Goal extends recordClass({
 *       readError: 'no_data',
 *       id: given => given || uuid(),
 *       fields: { title: plain<string>(), startDate: optionalDay(), createdAt: instant() },
 *     }) {}
 *
 * The constructor, the document, the cached text and `copyWith` are derived from this table, so a
 * new field needs only one line.
 */
export type StoredValues = Record<string, unknown>

/** The parts of the cloud client's document snapshots that `from` uses. */
export interface RecordSnapshot {
  id: string
  ref: { path: string }
  data(): StoredValues | undefined
}

/** Converts a field between memory, document and cache. `whole` is the map that contains it. */
export interface Field<Value> {
  read(stored: unknown, whole: StoredValues): Value
  write(value: Value): unknown
  toCache(value: Value): unknown
  fromCache(cached: unknown, whole: StoredValues): Value
  /** Texts from a home-screen widget contain days as UTC midnight. */
  fromWidget(cached: unknown, whole: StoredValues): Value
  /** The default if the constructor gets no value. */
  initial?: Value
}

/** Converts a stored value to its type. Unknown texts become the parser's default. */
type Parse<Value> = (stored: unknown, whole: StoredValues) => Value

/** A text, number, boolean, list or map. Cached values are parsed too: they can be outdated. */
export const plain = <Value>(parse: Parse<Value> = stored => stored as Value): Field<Value> => ({
  read: parse,
  write: value => value,
  toCache: value => value,
  fromCache: parse,
  fromWidget: parse,
})

const typeOf = (value: unknown): string => (Array.isArray(value) ? 'list' : typeof value)

/**
 * A value with a default for everything that is missing, null or of another type. If the default is
 * null or a list, `parse` has to check the type of the value or of the entries.
 */
export function withDefault<Value>(
  initial: Value,
  parse?: Parse<Value>,
): Field<Value> & { initial: Value } {
  const ofItsType = (stored: unknown) =>
    initial === null || typeOf(stored) === typeOf(initial)
      ? ((stored ?? initial) as Value)
      : initial
  return { ...plain<Value>(parse ?? ofItsType), initial }
}

const missingDate = () => new Error('invalid_data: a required date is missing')

/** Null for anything that is not a time. */
export const asDate = (stored: unknown): Date | null => {
  if (stored instanceof Date) return stored
  const timestamp = stored as { toDate?: () => Date } | null | undefined
  return typeof timestamp?.toDate === 'function' ? timestamp.toDate() : null
}

const storedDate = (stored: unknown): Date => {
  const date = asDate(stored)
  if (!date) throw missingDate()
  return date
}

const cachedTime = (cached: unknown): number => {
  if (typeof cached === 'number') return cached
  throw missingDate()
}

const optional = <Value>(field: Field<Value>): Field<Value | null> => ({
  read: (stored, whole) => (asDate(stored) ? field.read(stored, whole) : null),
  write: value => (value == null ? null : field.write(value)),
  toCache: value => (value == null ? null : field.toCache(value)),
  fromCache: (cached, whole) => (cached ? field.fromCache(cached, whole) : null),
  fromWidget: (cached, whole) => (cached ? field.fromWidget(cached, whole) : null),
  initial: null,
})

const widgetDay = (cached: unknown): Date =>
  dangerouslyStartOfDayLocal(deserializeDate(cachedTime(cached)))

/** A calendar day: local midnight in memory, UTC midnight in the document. */
export const day = (): Field<Date> => ({
  read: stored => dangerouslyStartOfDayLocal(storedDate(stored)),
  write: dangerouslyStartOfDayUTC,
  toCache: serializeDate,
  fromCache: cached => deserializeDay(cachedTime(cached)),
  fromWidget: widgetDay,
})

export const instant = (): Field<Date> => ({
  read: storedDate,
  write: value => value,
  toCache: serializeDate,
  fromCache: cached => deserializeDate(cachedTime(cached)),
  fromWidget: widgetDay,
})

/** For times that old documents lack. The time of reading is used instead. */
export const instantOrNow = (): Field<Date> => ({
  ...instant(),
  read: stored => asDate(stored) ?? new Date(),
})

export const optionalDay = (): Field<Date | null> => optional(day())
export const optionalInstant = (): Field<Date | null> => optional(instant())

// biome-ignore lint/suspicious/noExplicitAny: a table mixes fields of every type
export type FieldTable = Record<string, Field<any>>

export type RecordValues<Fields extends FieldTable> = {
  [Name in keyof Fields]: Fields[Name] extends Field<infer Value> ? Value : never
}

type OptionalName<Fields extends FieldTable> = {
  [Name in keyof Fields]: Fields[Name] extends { initial: unknown }
    ? Name
    : null extends RecordValues<Fields>[Name]
      ? Name
      : undefined extends RecordValues<Fields>[Name]
        ? Name
        : never
}[keyof Fields]

/** The constructor's input. Fields that have a default or can be empty are optional. */
export type RecordInput<Fields extends FieldTable> = Omit<
  RecordValues<Fields>,
  OptionalName<Fields>
> &
  Partial<RecordValues<Fields>> & { id?: string | null }

interface RecordDefinition<Fields extends FieldTable> {
  fields: Fields
  /** The error message for a missing document. */
  readError: string
  /** Returns the id of a new instance. Without this rule, the given id is used. */
  id?(given: string | null | undefined, values: RecordValues<Fields>): string
  /** Values that are taken from the document's path, whatever the document contains. */
  place?(path: string): StoredValues
  /**
   * What others can read of an item that `isSecret`. All other fields are blank in its public copy,
   * so a new field is private until it is listed here. Private fields must be readable when blank.
   */
  publicProperties?: readonly (keyof Fields & string)[]
}

interface RecordMethods<Fields extends FieldTable> {
  readonly id: string
  /** The stored document, without its id. */
  data(): StoredValues
  /** The document that others can read. For a secret item, only the public fields are filled. */
  publicData(): StoredValues
  serialize(): string
  copyWith(changes: Partial<RecordValues<Fields>> & { id?: string }): this
}

type RecordInstance<Fields extends FieldTable> = Readonly<RecordValues<Fields>> &
  RecordMethods<Fields>

type Constructor<Item> = new (input: never) => Item

/** Any record class, for code that only reads its records. */
export type RecordKind<Item> = Constructor<Item> & {
  from(snapshot: RecordSnapshot): unknown
  deserialize(text: string): unknown
}

interface RecordClass<Fields extends FieldTable> {
  new (input: RecordInput<Fields>): RecordInstance<Fields>
  readonly fields: Fields
  /** Blanked in the public copy of a secret item. */
  readonly privateProperties: readonly (keyof Fields & string)[]
  from<Item>(this: Constructor<Item>, snapshot: RecordSnapshot): Item
  deserialize<Item>(this: Constructor<Item>, text: string): Item
  deserializeUTC<Item>(this: Constructor<Item>, text: string): Item
}

function parseCache(text: string): StoredValues {
  const cached = safeParseJSON<StoredValues>(text)
  if (!cached) throw new Error('invalid_data: unreadable cache text')
  return cached
}

export function recordClass<Fields extends FieldTable>(
  definition: RecordDefinition<Fields>,
): RecordClass<Fields> {
  const { fields, publicProperties = [] } = definition
  const names = Object.keys(fields)
  const privateProperties =
    'isSecret' in fields ? names.filter(name => !publicProperties.includes(name)) : []

  const mapFields = (convert: (field: Fields[string], name: string) => unknown): StoredValues => {
    const result: StoredValues = {}
    for (const name of names) result[name] = convert(fields[name] as Fields[string], name)
    return result
  }

  class Base {
    static readonly fields = fields
    static readonly privateProperties = privateProperties
    readonly id: string

    constructor(input: StoredValues) {
      for (const name of names) {
        const value = input[name]
        ;(this as StoredValues)[name] = value === undefined ? fields[name]?.initial : value
      }
      const given = input.id as string | null | undefined
      this.id = definition.id
        ? definition.id(given, this as unknown as RecordValues<Fields>)
        : (given as string)
    }

    static from(snapshot: RecordSnapshot) {
      const body = snapshot.data()
      if (!body) throw new Error(definition.readError)
      // Ids become keys of plain objects, and this id can come from a stranger.
      if (snapshot.id in Object.prototype)
        throw new Error('invalid_data: an id that every table has')
      const stored = { ...body, ...definition.place?.(snapshot.ref.path) }
      return new this({
        ...mapFields((field, name) => field.read(stored[name], stored)),
        id: snapshot.id,
      })
    }

    static deserialize(text: string) {
      const cached = parseCache(text)
      return new this({
        ...mapFields((field, name) => field.fromCache(cached[name], cached)),
        id: cached.id,
      })
    }

    static deserializeUTC(text: string) {
      const cached = parseCache(text)
      return new this({
        ...mapFields((field, name) => field.fromWidget(cached[name], cached)),
        id: cached.id,
      })
    }

    data(): StoredValues {
      return mapFields((field, name) => field.write((this as StoredValues)[name]))
    }

    publicData(): StoredValues {
      const data = this.data()
      if (data.isSecret === true)
        for (const name of privateProperties)
          data[name] = typeof data[name] === 'string' ? '' : null
      return data
    }

    serialize(): string {
      const cached = mapFields((field, name) => field.toCache((this as StoredValues)[name]))
      return JSON.stringify({ ...cached, id: this.id })
    }

    copyWith(changes: StoredValues): this {
      return new (this.constructor as typeof Base)({ ...this, ...changes }) as this
    }
  }

  return Base as unknown as RecordClass<Fields>
}
