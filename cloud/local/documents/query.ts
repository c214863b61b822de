/*
 * Translates a client's structured query into a shape, which sets the sort key of documents, and
 * into key ranges to read in that order. Equality filters become fixed prefixes, with one range
 * for each combination of wanted values; range filters and cursors then narrow every range. The
 * ranges can still hold too many documents, as some filters don't affect them, so `accepts` has to
 * test the documents found. `match` does the whole check for a single document without reading an
 * index.
 */
import { invalid } from './errors'
import { type FieldPath, readFieldPath } from './field-paths'
import { type Filter, fieldName, filterKey, nameOf, readFilters } from './filters'
import { aCount, aList, anObject, aText, type Input } from './input'
import { checkId, splitPath } from './names'
import { invertKey, LAST } from './order'
import { type Candidate, ID, type Order, Shape } from './shape'
import { readValue } from './values'

/** Results have keys from `low` to just below `high`, sorted by the part after `prefix`. */
export interface KeyRange {
  prefix: string
  low: string
  high: string
}

export class Query {
  /** Undefined for every document below the parent. */
  readonly collection: string | undefined
  /** Whether to include collections of this name at any depth. */
  readonly group: boolean
  readonly filters: Filter[]
  readonly shape: Shape
  readonly ranges: KeyRange[]
  readonly limit: number
  readonly offset: number
  /** Default: all fields. */
  readonly selected: FieldPath[] | undefined

  constructor(
    /** The document that the collection belongs to, '' for the database's root. */
    readonly parent: string,
    input: Input,
  ) {
    // Without `from`, the query has no collection and so counts as a group.
    const [from = {}, ...others] = aList(input.from, 'from')
    if (others.length) throw invalid('A query reads one collection or one group.')
    const { collectionId, allDescendants } = anObject(from, 'from')
    if (collectionId) checkId(aText(collectionId, 'A collection'))
    this.collection = (collectionId as string) || undefined
    this.group = !this.collection || allDescendants === true

    this.filters = readFilters(input.where)
    // Sorted by field, so that the order in which the client lists its filters doesn't matter. The
    // shape and the prefixes must use this same sequence, or the ranges would miss the keys.
    const equalities = this.filters
      .filter(({ equal }) => equal)
      .sort((a, b) => (a.field! < b.field! ? -1 : 1))
    this.shape = new Shape(
      equalities.map(({ field }) => field!),
      readOrders(input.orderBy, this.filters),
    )
    this.ranges = combinations(equalities.map(({ equal }) => equal!)).map(prefix =>
      readRange(prefix, this.shape.orders, this.filters, input),
    )
    this.limit = aCount(input.limit, 'The limit') ?? Number.POSITIVE_INFINITY
    this.offset = aCount(input.offset, 'The offset') ?? 0
    this.selected =
      input.select === undefined
        ? undefined
        : aList(anObject(input.select, 'select').fields, 'The selected fields').map(field =>
            readFieldPath(fieldName(field)),
          )
  }

  /** `users/u/routines`, or `routines` for a group. */
  get collectionPath(): string {
    return this.parent && !this.group
      ? `${this.parent}/${this.collection}`
      : (this.collection ?? '')
  }

  /**
   * An offset counts as well: a change among the skipped documents shifts the results.
   */
  get isLimited(): boolean {
    return this.limit !== Number.POSITIVE_INFINITY || this.offset > 0
  }

  covers(path: string): boolean {
    const { parent } = splitPath(path)
    if (!this.group) return parent === this.collectionPath
    if (this.parent && !path.startsWith(`${this.parent}/`)) return false
    // The slash keeps a group `routines` from taking in a collection `myroutines`.
    return !this.collection || parent === this.collection || parent.endsWith(`/${this.collection}`)
  }

  /** Returns the document's sort key if it matches. Ignores the limit. */
  match(document: Candidate): string | undefined {
    if (!this.covers(document.path)) return undefined
    const key = this.shape.keyOf(document)
    if (key === undefined) return undefined
    const range = this.ranges.find(({ low, high }) => key >= low && key < high)
    // Without the prefix, keys from different ranges compare by the sort order alone.
    return range && this.accepts(document) ? key.slice(range.prefix.length) : undefined
  }

  accepts(document: Candidate): boolean {
    return this.filters.every(filter => filter.test(document))
  }
}

/** Builds a key prefix for each combination of the wanted values. */
function combinations(values: string[][]): string[] {
  // [[a, b], [c]] gives ac and bc. Without equality filters, the one empty prefix remains and the
  // range spans the whole index.
  const all = values.reduce((starts, next) => starts.flatMap(a => next.map(b => a + b)), [''])
  if (all.length > 100) throw invalid('The query asks for too many combinations of values.')
  return all
}

/** Fields with a range filter are added to the order, and the id always comes last. */
function readOrders(input: unknown, filters: Filter[]): Order[] {
  const orders = aList(input, 'orderBy').map((item): Order => {
    const { field, direction } = anObject(item, 'An order')
    const descending = nameOf(direction, ['', 'ASCENDING', 'DESCENDING']) === 'DESCENDING'
    return { field: fieldName(field), descending }
  })
  // Added fields take the direction of the last given order: `a desc` alone becomes `a desc`, id
  // `desc`.
  const descending = orders.at(-1)?.descending ?? false
  const ranged = filters.filter(({ bound, unequal }) => bound || unequal).map(({ field }) => field!)
  for (const field of [...ranged.sort(), ID]) {
    if (!orders.some(order => order.field === field)) orders.push({ field, descending })
  }
  return orders
}

/**
 * Collects all lower and upper limits and keeps the tightest: the greatest low and the smallest
 * high.
 */
function readRange(prefix: string, orders: Order[], filters: Filter[], input: Input): KeyRange {
  const lows = [prefix]
  const highs = [prefix + LAST]
  // `LAST` puts a limit behind all keys that begin with `key`. An exclusive start thus skips them
  // all, and an inclusive end takes them all in.
  const limitTo = (key: string, above: boolean, inclusive: boolean) => {
    if (above) lows.push(inclusive ? key : key + LAST)
    else highs.push(inclusive ? key + LAST : key)
  }

  // There is at least one order, since `readOrders` adds the id. Bounds on other fields can't
  // narrow the range and are left to `accepts`.
  const { field, descending } = orders[0]!
  for (const filter of filters) {
    if (filter.field !== field || !filter.bound) continue
    const { key, above, inclusive } = filter.bound
    const part = descending ? invertKey(key) : key
    // Inverted keys swap the sides: `n > 5` sets the low when ascending, but the high when
    // descending.
    limitTo(prefix + part, above !== descending, inclusive)
    // The first character is the value's type. It closes the other side, so that `n > 5` doesn't
    // run on into texts, which sort after numbers.
    limitTo(prefix + part[0], above === descending, true)
  }

  for (const end of ['startAt', 'endAt']) {
    if (!input[end]) continue
    const { values, before = false } = anObject(input[end], 'A cursor')
    const parts = aList(values, 'The values of a cursor').map((item, index) => {
      const order = orders[index]
      if (!order) throw invalid('A cursor has more values than the query has orders.')
      const key = filterKey(order.field, readValue(item))
      return order.descending ? invertKey(key) : key
    })
    // `before` puts the cursor in front of the documents with its values: they are included at the
    // start, but excluded at the end. Fewer values than orders form a shorter key, which stands
    // for all keys that begin with it.
    limitTo(prefix + parts.join(''), end === 'startAt', before === (end === 'startAt'))
  }

  return {
    prefix,
    low: lows.sort().at(-1)!,
    high: highs.sort()[0]!,
  }
}
