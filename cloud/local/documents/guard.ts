/** Checks requests against `cloud/access.ts` and `cloud/indexes.ts`. */
import { type AccessRow, type Action, accessTable, conditionOf } from '#cloud/access'
import type { Caller } from './callers'
import type { Fields } from './changes'
import { type Facts, judge, valueAt } from './conditions'
import { refused } from './errors'
import { checkIndex } from './needed-indexes'
import type { Query } from './query'
import type { DocumentStore } from './store'
import type { Change, StoredDocument } from './writes'

/**
 * An access row together with the values that its variables have in a given path.
 */
interface Place {
  row: AccessRow
  path: Facts['path']
}

const places = accessTable.map(row => ({ row, parts: row.path.split('/') }))

const isVariable = (part: string) => part.startsWith('{')

function findPlace(path: string): Place | undefined {
  const given = path.split('/')
  // The first matching row wins, so the order of the table counts. The lengths must be equal: a
  // row does not cover documents nested further down.
  const found = places.find(
    ({ parts }) =>
      parts.length === given.length &&
      parts.every((part, i) => isVariable(part) || part === given[i]),
  )
  if (!found) return undefined
  // The braces are cut off: row `a/{b}` and path `a/x` give { b: 'x' }.
  const variables = found.parts.flatMap((part, i) =>
    isVariable(part) ? [[part.slice(1, -1), given[i]!]] : [],
  )
  return { row: found.row, path: Object.fromEntries(variables) }
}

/** The access rules of every collection that a query reads. */
function placesOf({ group, collection, collectionPath }: Query): Place[] {
  // A row describes a document's path, so the part before the last names the collection. A group
  // spans many parents, so its variables have no values.
  if (group) {
    return places
      .filter(({ parts }) => parts.at(-2) === collection)
      .map(({ row }) => ({ row, path: {} }))
  }
  // The made-up id completes the path of a document, as rows are matched by documents and not by
  // collections.
  const place = findPlace(`${collectionPath}/any`)
  return place ? [place] : []
}

/** The hosted rules can look up at most this many documents per commit. */
const MOST_LOOK_UPS = 20

/**
 * Reads and writes go through `allows`, queries through `checkAccess`, and both end in `meets`,
 * which judges the row's condition for the action. When rules are not enforced, or the caller is
 * an owner, the conditions are skipped.
 */
export class Guard {
  constructor(
    private readonly enforced: boolean,
    private readonly store: DocumentStore,
    private readonly demandsIndexes = false,
  ) {}

  mayRead(caller: Caller, path: string, document: StoredDocument | undefined): boolean {
    return this.allows(caller, 'get', path, document?.fields)
  }

  checkRead(caller: Caller, path: string, document: StoredDocument | undefined): void {
    if (!this.mayRead(caller, path, document)) throw refused()
  }

  /** `lookedUp` collects the documents that the rules have looked up for this commit. */
  checkWrite(
    caller: Caller,
    lookedUp: Set<string>,
    { path, before, after }: Change,
    presumesStored: boolean,
  ): void {
    // A write without a result is a deletion. Otherwise the caller's presumption chooses between
    // update and create, not the presence of `before`.
    const action = !after ? 'delete' : presumesStored ? 'update' : 'create'
    const isAllowed = this.allows(caller, action, path, before?.fields, after?.fields, lookedUp)
    // The set is shared by the writes of a commit and counts each path once, so the 21st different
    // document causes a refusal.
    if (!isAllowed || lookedUp.size > MOST_LOOK_UPS) throw refused()
  }

  /** Access depends only on the query itself, so its results need no further check. */
  checkQuery(caller: Caller, query: Query): void {
    // The index check stands apart from access: it also applies to owners and when rules are off.
    if (!this.passes(caller)) this.checkAccess(caller, query)
    if (this.demandsIndexes) checkIndex(query)
  }

  private checkAccess(caller: Caller, query: Query): void {
    const asked = placesOf(query)
    // No document is read here. An equality filter fixes a field for all results, so its value can
    // stand for the stored one: with `user == 'u'`, the rule sees 'u'. Ranges, "in" and "or" have
    // no `value` and leave the field unknown.
    const stored = (field: string) =>
      query.filters.find(({ value, field: name }) => value && name === field)?.value
    const facts = { uid: caller.uid, stored, skipped: query.offset }
    const isAllowed = ({ row, path }: Place) =>
      this.meets(row, query.group ? 'group' : 'list', { ...facts, path })
    // `every` is true for an empty list, so a collection without a row has to be refused
    // explicitly.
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
    lookedUp?: Set<string>,
  ): boolean {
    if (this.passes(caller)) return true
    const place = findPlace(documentPath)
    // A path that no row describes is closed.
    if (!place) return false
    const stored = (field: string) => valueAt(before, field)
    const { uid, signedInAt } = caller
    const facts = { uid, signedInAt, path: place.path, stored, before, after }
    return this.meets(place.row, action, facts, lookedUp)
  }

  private meets(
    row: AccessRow,
    action: Action,
    facts: Omit<Facts, 'lookUp'>,
    lookedUp?: Set<string>,
  ): boolean {
    const lookUp = (path: string) => {
      // Missing documents count as looked up too.
      lookedUp?.add(path)
      return this.store.get(path)?.fields
    }
    // Anything but a plain true refuses.
    return judge(conditionOf(row, action), { ...facts, lookUp }) === true
  }
}
