/**
 * The order of a day's routines and to-dos. In documents, a group is a nested list. In tables and
 * in the order editor the list is flat, with a marker before and after each group.
 */
import { GROUP_END, GROUP_START, type GroupMarker, isGroupMarker } from './home-table'
import { type HomeTableItemInfo, HomeTableItemVariant } from './home-table-item'
import type { OrderedEntry } from './order-template'
import type { OrganizeItemInfo } from './organize-item'

const flatten = <Item>(entries: readonly (Item | Item[])[]): (Item | GroupMarker)[] =>
  entries.flatMap(entry => (Array.isArray(entry) ? [GROUP_START, ...entry, GROUP_END] : [entry]))

/** Drops unpaired markers, and the entries after a start marker that is never closed. */
function fold<Item>(flat: readonly (Item | GroupMarker)[]): (Item | Item[])[] {
  const entries: (Item | Item[])[] = []
  let group: Item[] | null = null
  for (const entry of flat) {
    if (entry === GROUP_START) group = []
    else if (entry === GROUP_END) {
      if (group) entries.push(group)
      group = null
    } else (group ?? entries).push(entry as Item)
  }
  return entries
}

export const mapTemplateOrderIdsToOrganizeOrderIds = (entries: readonly OrderedEntry[]): string[] =>
  flatten<string>(entries)

export const mapOrganizeOrderIdsToDataOrderIds = (flat: readonly string[]): OrderedEntry[] =>
  fold<string>(flat)

export const mapGroupedToOrganizeItemInfoList = (
  entries: readonly (OrganizeItemInfo | OrganizeItemInfo[])[],
): (OrganizeItemInfo | GroupMarker)[] => flatten(entries)

export const mapOrganizeItemInfoListToGrouped = (
  flat: readonly (OrganizeItemInfo | GroupMarker)[],
): (OrganizeItemInfo | OrganizeItemInfo[])[] => fold(flat)

interface Dated {
  id: string
  createdAt: Date
}

const oldestFirst = <Item extends Dated>(items: Iterable<Item>): Item[] =>
  [...items].sort((a, b) => a.createdAt.getTime() - b.createdAt.getTime())

/**
 * Items that are not in the order yet are sorted by age. To-dos come before the ordered items,
 * routines after them. A group is in every order from its first day on, so a missing group is not
 * shown.
 */
function arrange<Item extends Dated & { variant: HomeTableItemVariant }>(
  order: readonly string[],
  items: readonly Item[],
  place: (item: Item, isInGroup: boolean, position: number) => Item,
): (Item | GroupMarker)[] {
  const remaining = new Map(items.map(item => [item.id, item]))
  const ordered: (Item | GroupMarker)[] = []
  let isInGroup = false
  for (const [position, id] of order.entries()) {
    if (isGroupMarker(id)) {
      isInGroup = id === GROUP_START
      ordered.push(id)
      continue
    }
    const item = remaining.get(id)
    if (!item) continue
    remaining.delete(id)
    ordered.push(place(item, isInGroup, position))
  }
  const unknown = oldestFirst(remaining.values())
  return [
    ...unknown.filter(({ variant }) => variant === HomeTableItemVariant.Todo),
    ...ordered,
    ...unknown.filter(({ variant }) => variant === HomeTableItemVariant.Routine),
  ]
}

export const organizeHomeTableItems = ({
  orderIds,
  items,
}: {
  orderIds: readonly string[]
  items: readonly HomeTableItemInfo[]
}): (HomeTableItemInfo | GroupMarker)[] =>
  arrange(orderIds, items, (item, isInGroup) =>
    item.isInGroup === isInGroup ? item : item.copyWith({ isInGroup }),
  )

/** The entries of the order editor, with their numbers and the ends of each group. */
export function organizeItemInfos({
  orderedIds,
  infos,
}: {
  orderedIds: readonly string[]
  infos: readonly OrganizeItemInfo[]
}): (OrganizeItemInfo | GroupMarker)[] {
  const known = new Set(infos.map(({ id }) => id))
  const shown = orderedIds.filter(id => isGroupMarker(id) || known.has(id))
  let count = 0
  return arrange(shown, infos, (item, isInGroup, position) => {
    if (!isInGroup) count += 1
    return item.copyWith({
      isInGroup,
      isFirst: getIsFirst(position, shown),
      isLast: getIsLast(position, shown),
      index: isInGroup ? 0 : count,
    })
  })
}

/** Ordered items come first, then the others, oldest first. */
export function organizeTodoInfo<Item extends Dated>({
  orderIds = [],
  items,
}: {
  orderIds?: readonly string[]
  items: readonly Item[]
}): Item[] {
  const remaining = new Map(items.map(item => [item.id, item]))
  const ordered = orderIds.flatMap(id => {
    const item = remaining.get(id)
    remaining.delete(id)
    return item ? [item] : []
  })
  return [...ordered, ...oldestFirst(remaining.values())]
}

export const organizeRoutineStatisticInfo = organizeTodoInfo

export const getIsFirst = (position: number, list: readonly unknown[]): boolean =>
  position === 0 || isGroupMarker(list[position - 1])

export const getIsLast = (position: number, list: readonly unknown[]): boolean =>
  position === list.length - 1 || isGroupMarker(list[position + 1])

/** The number shown beside a row. Groups have none. */
export function getSequence(
  ids: readonly string[],
  position: number,
  rows: Readonly<Record<string, HomeTableItemInfo>>,
): number {
  const isNumbered = (id: string) => {
    const row = isGroupMarker(id) ? undefined : rows[id]
    return row !== undefined && row.variant !== HomeTableItemVariant.GroupOwner
  }
  return isNumbered(ids[position]) ? ids.slice(0, position + 1).filter(isNumbered).length : 0
}
