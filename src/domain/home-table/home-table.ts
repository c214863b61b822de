import {
  type HomeTableItemInfo,
  HomeTableItemStatus,
  HomeTableItemVariant,
} from './home-table-item'

/** In a flat list, a group is: start marker, the group's own row, its members, end marker. */
export const GROUP_START = 'start'
export const GROUP_END = 'end'
export type GroupMarker = typeof GROUP_START | typeof GROUP_END

export const isGroupMarker = (entry: unknown): entry is GroupMarker =>
  entry === GROUP_START || entry === GROUP_END

/** `dataIdList` holds row ids and group markers in display order. */
export interface NormalizedHomeTableItemState {
  dataIdList: string[]
  dataById: Record<string, HomeTableItemInfo>
}

export const emptyHomeTable: NormalizedHomeTableItemState = { dataIdList: [], dataById: {} }

export function convertHomeTableItemListToNormalizedHomeTableItemState(
  list: readonly (HomeTableItemInfo | GroupMarker)[],
): NormalizedHomeTableItemState {
  const dataById: Record<string, HomeTableItemInfo> = {}
  const dataIdList = list.map(entry => {
    if (isGroupMarker(entry)) return entry
    dataById[entry.id] = entry
    return entry.id
  })
  return { dataIdList, dataById }
}

const notCounted = [HomeTableItemStatus.disabled, HomeTableItemStatus.inactive]
const performed = [HomeTableItemStatus.success, HomeTableItemStatus.rest, HomeTableItemStatus.skip]

/** Counts the group's members. Returns the same object if the counts have not changed. */
function countGroupMembers(
  { dataIdList, dataById }: NormalizedHomeTableItemState,
  group: HomeTableItemInfo,
): HomeTableItemInfo {
  const first = dataIdList.indexOf(group.id) + 1
  const end = dataIdList.indexOf(GROUP_END, first)
  const members = dataIdList.slice(first, end === -1 ? undefined : end).flatMap(id => {
    const member = dataById[id]
    return member && !notCounted.includes(member.status) ? [member] : []
  })
  const groupedRoutineCount = members.length
  const groupedRoutinePerformCount = members.filter(({ status }) =>
    performed.includes(status),
  ).length
  const isTimerComplete = group.isTimerEnabled && groupedRoutineCount === groupedRoutinePerformCount
  const isUnchanged =
    group.groupedRoutineCount === groupedRoutineCount &&
    group.groupedRoutinePerformCount === groupedRoutinePerformCount &&
    group.isTimerComplete === isTimerComplete
  return isUnchanged
    ? group
    : group.copyWith({ groupedRoutineCount, groupedRoutinePerformCount, isTimerComplete })
}

const isGroup = (row: HomeTableItemInfo | undefined): row is HomeTableItemInfo =>
  row?.variant === HomeTableItemVariant.GroupOwner

export function countGroupPerformance(
  table: NormalizedHomeTableItemState,
): NormalizedHomeTableItemState {
  const dataById = { ...table.dataById }
  for (const row of Object.values(table.dataById))
    if (isGroup(row)) dataById[row.id] = countGroupMembers(table, row)
  return { ...table, dataById }
}

/** Replaces one row and recounts its group. All other rows stay the same objects. */
export function replaceHomeTableItem(
  table: NormalizedHomeTableItemState,
  next: HomeTableItemInfo,
): NormalizedHomeTableItemState {
  const previous = table.dataById[next.id]
  // A memo can be saved after the table has moved on to another day.
  if (previous?.date.getTime() !== next.date.getTime()) return table
  const changed = { ...table, dataById: { ...table.dataById, [next.id]: next } }
  if (!previous.isInGroup) return changed
  const group = table.dataIdList
    .slice(0, table.dataIdList.indexOf(next.id))
    .map(id => table.dataById[id])
    .findLast(isGroup)
  if (group) changed.dataById[group.id] = countGroupMembers(changed, group)
  return changed
}
