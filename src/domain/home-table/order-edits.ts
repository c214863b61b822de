/** What happens to a stored order when its routines, groups and todos come, go and split up. */
import type { OrderedEntry } from './order-template'

/** Keeps the ids that pass, within groups too; a group that nothing is left of goes. */
const keepIds = (entries: readonly OrderedEntry[], keep: (id: string) => boolean): OrderedEntry[] =>
  entries.flatMap((entry): OrderedEntry[] => {
    if (typeof entry === 'string') return keep(entry) ? [entry] : []
    const group = entry.filter(keep)
    return group.length > 0 ? [group] : []
  })

export const removeFromOrder = (
  entries: readonly OrderedEntry[],
  ids: readonly string[],
): OrderedEntry[] => keepIds(entries, id => !ids.includes(id))

/** Every id stays only at its first place. */
export function withoutRepeats(entries: readonly OrderedEntry[]): OrderedEntry[] {
  const seen = new Set<string>()
  return keepIds(entries, id => {
    const isNew = !seen.has(id)
    seen.add(id)
    return isNew
  })
}

/** The group's routines stay where they are, as single ones. */
export const ungroup = (entries: readonly OrderedEntry[], groupId: string): OrderedEntry[] =>
  entries.flatMap((entry): OrderedEntry[] => {
    if (typeof entry === 'string') return entry === groupId ? [] : [entry]
    return entry[0] === groupId ? entry.slice(1) : [entry]
  })

/**
 * Puts a copy right behind what was copied: into the same group, or behind a whole group that was
 * copied itself. An order that does not know the original stays as it is.
 */
export const placeCopy = (
  entries: readonly OrderedEntry[],
  { copyTargetItemId, copiedItemId }: { copyTargetItemId: string; copiedItemId: string },
): OrderedEntry[] =>
  entries.flatMap((entry): OrderedEntry[] => {
    const isOriginal = (typeof entry === 'string' ? entry : entry[0]) === copyTargetItemId
    if (isOriginal) return [entry, copiedItemId]
    if (typeof entry === 'string') return [entry]
    return [entry.flatMap(id => (id === copyTargetItemId ? [id, copiedItemId] : [id]))]
  })

/**
 * An edited order with what the stored one names and the editor could not list: a member stays at
 * the end of its group, anything else goes to the end of the order.
 */
export function keepUnlisted(
  edited: readonly OrderedEntry[],
  stored: readonly OrderedEntry[],
  listed: ReadonlySet<string>,
): OrderedEntry[] {
  const leaderOf = (entry: OrderedEntry) => (Array.isArray(entry) ? entry[0] : entry) ?? ''
  const unlistedMembers = (group: string[]) =>
    [stored.find(entry => leaderOf(entry) === leaderOf(group)) ?? []]
      .flat()
      .filter(id => !listed.has(id) && !group.includes(id))
  return [
    ...edited.map(entry => (Array.isArray(entry) ? [...entry, ...unlistedMembers(entry)] : entry)),
    ...stored.filter(entry => !listed.has(leaderOf(entry))),
  ]
}
