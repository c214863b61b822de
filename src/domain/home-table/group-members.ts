/** A group's members are stored only in the order. These functions read and write them there. */
import type { GroupMarker } from './home-table'
import { HomeTableItemVariant } from './home-table-item'
import { mapGroupedToOrganizeItemInfoList, mapOrganizeItemInfoListToGrouped } from './organize'
import type { OrganizeItemInfo } from './organize-item'

type ItemList = readonly (OrganizeItemInfo | GroupMarker)[]
type Entry = OrganizeItemInfo | OrganizeItemInfo[]

const isGroupOf = (entry: Entry, ownerId?: string): entry is OrganizeItemInfo[] =>
  Array.isArray(entry) && entry.length > 0 && entry[0].id === ownerId

export const getGroupMembers = (list: ItemList, ownerId?: string): OrganizeItemInfo[] =>
  mapOrganizeItemInfoListToGrouped(list)
    .find(entry => isGroupOf(entry, ownerId))
    ?.slice(1) ?? []

/** All routines except those of other groups. */
export const getGroupCandidates = (list: ItemList, ownerId?: string): OrganizeItemInfo[] =>
  mapOrganizeItemInfoListToGrouped(list)
    .flatMap(entry => (Array.isArray(entry) && !isGroupOf(entry, ownerId) ? [] : entry))
    .filter(({ variant }) => variant === HomeTableItemVariant.Routine)

/**
 * A known group keeps its place, and routines that have left it come right after it. A new group
 * takes the place of the first ungrouped routine that joins it, or comes last.
 */
export function placeGroup(
  list: ItemList,
  owner: OrganizeItemInfo,
  members: readonly OrganizeItemInfo[],
): (OrganizeItemInfo | GroupMarker)[] {
  const group = [owner, ...members]
  const staysOut = (item: OrganizeItemInfo) => !group.some(({ id }) => id === item.id)
  const entries = mapOrganizeItemInfoListToGrouped(list)
  const known = entries.findIndex(entry => isGroupOf(entry, owner.id))
  const joined = entries.findIndex(entry => !Array.isArray(entry) && !staysOut(entry))
  const place = [known, joined].find(index => index >= 0)

  const placed = entries.flatMap((entry, index): Entry[] => {
    const rest = [entry].flat().filter(staysOut)
    if (index === place) return [group, ...rest]
    return Array.isArray(entry) ? [rest] : rest
  })
  return mapGroupedToOrganizeItemInfoList(place === undefined ? [...placed, group] : placed)
}
