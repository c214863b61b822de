/**
 * Changes to the order of routines, groups and to-dos. A device's copy of the order can be stale.
 * So the order is never written as a whole: each change is applied to the currently stored order.
 */
import type { OrderedEntry } from './order-template'

export type OrderChange =
  | { kind: 'add'; ids: string[]; isFirst?: boolean }
  | { kind: 'remove'; ids: string[] }
  /** The group's routines stay in place, ungrouped. */
  | { kind: 'ungroup'; groupId: string }
  /** Inserts the copy right after the original, in the same group, or after a copied group. */
  | { kind: 'copy'; copyTargetItemId: string; copiedItemId: string }
  /** `before` is the order on the device. `after`, the new list, can lack hidden entries. */
  | { kind: 'arrange'; before: readonly OrderedEntry[]; after: readonly OrderedEntry[] }

type Entries = readonly OrderedEntry[]

/** An entry is identified by its first id. For a group, this is the group's own id. */
const nameOf = (entry: OrderedEntry): string => [entry].flat()[0] ?? ''

const isGroup = (entry: OrderedEntry, groupId: string): entry is string[] =>
  Array.isArray(entry) && entry[0] === groupId

/** Returns the group's own id, followed by the ids of its members. */
export const findGroup = (entries: Entries, groupId: string): string[] | undefined =>
  entries.find((entry): entry is string[] => isGroup(entry, groupId))

const ungroup = (entries: Entries, groupId: string): OrderedEntry[] =>
  entries.flatMap(entry => (isGroup(entry, groupId) ? entry.slice(1) : [entry]))

/** Removing a group keeps its routines. */
const remove = (entries: Entries, ids: readonly string[]): OrderedEntry[] =>
  ids.reduce<Entries>(ungroup, entries).flatMap((entry): OrderedEntry[] => {
    if (typeof entry === 'string') return ids.includes(entry) ? [] : [entry]
    return [entry.filter(id => !ids.includes(id))]
  })

/** Keeps only the first occurrence of each id. */
function withoutRepeats(entries: Entries): OrderedEntry[] {
  const seen = new Set<string>()
  const isNew = (id: string) => !seen.has(id) && seen.add(id)
  return entries.flatMap((entry): OrderedEntry[] => {
    if (typeof entry === 'string') return isNew(entry) ? [entry] : []
    const group = entry.filter(isNew)
    return group.length > 0 ? [group] : []
  })
}

/** An order that lacks the original stays unchanged. */
const placeCopy = (entries: Entries, original: string, copy: string): OrderedEntry[] =>
  entries.flatMap((entry): OrderedEntry[] => {
    if (nameOf(entry) === original) return [entry, copy]
    if (typeof entry === 'string') return [entry]
    return [entry.flatMap(id => (id === original ? [id, copy] : [id]))]
  })

/**
 * The ids that were moved or added: all except the longest run that is still in its old order. If
 * two neighbours have changed places, either can be the moved one: preferably none of `resting`.
 */
function findMoved(
  before: readonly string[],
  after: readonly string[],
  resting: readonly string[] = [],
): string[] {
  const countResting = (run: string[]) => run.filter(id => resting.includes(id)).length
  const isBetter = (run: string[], best: string[]) =>
    run.length === best.length ? countResting(run) > countResting(best) : run.length > best.length
  const longestOf = (runs: string[][]) =>
    runs.reduce((best, run) => (isBetter(run, best) ? run : best), [])

  const places = new Map(before.map((id, place) => [id, place]))
  const runs: string[][] = []
  for (const id of after) {
    const place = places.get(id)
    if (place === undefined) continue
    runs.push([...longestOf(runs.filter(run => places.get(run.at(-1)!)! < place)), id])
  }
  const unmoved = new Set(longestOf(runs))
  return after.filter(id => !unmoved.has(id))
}

/** Inserts an entry after the last of its `neighbours` that still exists, or else first. */
function insert<Entry extends OrderedEntry>(
  entries: readonly Entry[],
  entry: Entry,
  neighbours: readonly string[],
): Entry[] {
  const names = entries.map(nameOf)
  const index = names.indexOf(neighbours.findLast(id => names.includes(id)) ?? '') + 1
  return [...entries.slice(0, index), entry, ...entries.slice(index)]
}

/** The ids on one level: the order's top-level entries, or the members of one group. */
const namesIn = (entries: Entries, groupId?: string): string[] =>
  groupId === undefined ? entries.map(nameOf) : (findGroup(entries, groupId)?.slice(1) ?? [])

/** The habit whose place a new group takes: it comes after the same number of other entries. */
function findReplaced(old: readonly string[], next: readonly string[], group: readonly string[]) {
  // The old order also contains hidden habits, such as paused ones.
  const isOther = (id: string) => !group.includes(id) && next.includes(id)
  const countOthers = (names: readonly string[]) => names.filter(isOther).length
  const place = countOthers(next.slice(0, next.indexOf(group[0]!)))
  return old.find((id, index) => group.includes(id) && countOthers(old.slice(0, index)) === place)
}

interface Arrangement {
  before: Entries
  after: Entries
}

const listMoved = ({ before, after }: Arrangement, groupId?: string, resting?: string[]) =>
  findMoved(namesIn(before, groupId), namesIn(after, groupId), resting)

function arrangeList(
  entries: Entries,
  { before, after }: Arrangement,
  groupId: string | undefined,
  touched: readonly string[],
): Entries {
  const stored = namesIn(entries, groupId)
  const old = namesIn(before, groupId)
  const next = namesIn(after, groupId)
  const [known, present] = [before.flat(), entries.flat()]
  // Ids that another device has grouped, ungrouped or deleted since stay as they are.
  const isStillTheirs = (id: string) => {
    if (old.includes(id)) return stored.includes(id)
    if (known.includes(id)) return present.includes(id)
    return groupId !== undefined || !present.includes(id)
  }
  const moved = next.filter(id => touched.includes(id) && isStillTheirs(id))
  return moved.reduce<Entries>((list, id) => {
    const neighbours = next.slice(0, next.indexOf(id))
    if (groupId !== undefined)
      return remove(list, [id]).map(entry =>
        isGroup(entry, groupId) ? insert(entry, id, [groupId, ...neighbours]) : entry,
      )
    const group = findGroup(list, id)
    const made = group ? undefined : findGroup(after, id)
    const replaced = made && findReplaced(old, next, made)
    if (replaced && list.includes(replaced))
      return list.flatMap(entry => (entry === replaced ? [[id], entry] : [entry]))
    const others = group ? list.filter(entry => entry !== group) : remove(list, [id])
    return insert(others, group ?? (made ? [id] : id), neighbours)
  }, entries)
}

const groupsIn = (entries: Entries): string[] => entries.filter(Array.isArray).map(nameOf)

/**
 * Moves only the entries that the person has moved. If another device has edited the order since
 * (`isLate`), the entries that the other device has moved stay where they are.
 */
function arrange(stored: Entries, change: Arrangement, isLate: boolean): OrderedEntry[] {
  // If another device has dissolved a group, its routines are moved as single entries.
  const ended = groupsIn(change.before).filter(id => !findGroup(stored, id))
  const moved = [undefined, ...ended]
    .flatMap(groupId => listMoved(change, groupId))
    .flatMap(id => (ended.includes(id) ? namesIn(change.after, id) : [id]))
  const open = (entries: Entries) => ended.reduce(ungroup, entries)
  const opened = { before: open(change.before), after: open(change.after) }
  const pick = (touched: string[], groupId?: string) => {
    const late = isLate ? listMoved({ before: opened.before, after: stored }, groupId, touched) : []
    return touched.filter(id => !late.includes(id))
  }
  const entries = groupsIn(opened.after).reduce<Entries>(
    (list, id) => arrangeList(list, opened, id, pick(listMoved(opened, id), id)),
    arrangeList(stored, opened, undefined, pick(moved)),
  )
  return [...entries]
}

export function changeOrder(entries: Entries, change: OrderChange, isLate = false): OrderedEntry[] {
  switch (change.kind) {
    case 'add':
      return withoutRepeats(
        change.isFirst ? [...change.ids, ...entries] : [...entries, ...change.ids],
      )
    case 'remove':
      return remove(entries, change.ids)
    case 'ungroup':
      return ungroup(entries, change.groupId)
    case 'copy':
      return placeCopy(entries, change.copyTargetItemId, change.copiedItemId)
    case 'arrange':
      return arrange(entries, change, isLate)
  }
}

/** Applies what an edit has removed, added and moved to a list that can have changed since. */
export function mergeLists(
  stored: readonly string[],
  before: readonly string[],
  after: readonly string[],
): string[] {
  const left = remove(
    stored,
    before.filter(id => !after.includes(id)),
  )
  return arrange(left, { before, after }, false).flat()
}
