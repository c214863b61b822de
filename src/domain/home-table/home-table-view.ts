import { dayNumber } from '#/domain/dates'
import {
  GROUP_END,
  GROUP_START,
  isGroupMarker,
  type NormalizedHomeTableItemState,
} from './home-table'
import {
  type HomeTableItemInfo,
  HomeTableItemStatus,
  HomeTableItemVariant,
  HomeTimeFilter,
} from './home-table-item'
import { isOfEmptyGroup } from './record-cell'

/** True for the ids of folded groups; the others are open. */
export type GroupFoldingInfo = Readonly<Record<string, boolean>>

export interface RoutineFilter {
  /** Today: other days keep their completed routines. */
  currentDate: Date
  /** Also routines that do not fall on the day. */
  isAllRoutineVisible: boolean
  isCompletedRoutinesHidden: boolean
  areSecretsHidden?: boolean
  timeFilter: HomeTimeFilter
}

type Rows = NormalizedHomeTableItemState['dataById']

const isGroup = (row?: HomeTableItemInfo) => row?.variant === HomeTableItemVariant.GroupOwner

/** What names no time of day belongs to all of them. */
const isAtTimeOfDay = ({ time }: HomeTableItemInfo, filter: HomeTimeFilter): boolean =>
  filter === HomeTimeFilter.All || time.length === 0 || time.some(one => `${one}` === filter)

const completed = [HomeTableItemStatus.success, HomeTableItemStatus.rest, HomeTableItemStatus.skip]

function isVisible(row: HomeTableItemInfo | undefined, filter: RoutineFilter): boolean {
  if (!row || row.variant === HomeTableItemVariant.Todo) return false
  if (filter.areSecretsHidden && row.isSecret) return false
  const hasStarted = row.startDate !== null && row.startDate <= row.date
  if (isGroup(row)) return hasStarted
  const isHidden =
    filter.isCompletedRoutinesHidden &&
    completed.includes(row.status) &&
    dayNumber(row.date) === dayNumber(filter.currentDate)
  const isDue = hasStarted && row.status !== HomeTableItemStatus.disabled
  return !isHidden && (isDue || filter.isAllRoutineVisible) && isAtTimeOfDay(row, filter.timeFilter)
}

/** Markers that nothing stands between any more would only leave a gap. */
const enclosesSomething = (entry: string, index: number, entries: readonly string[]): boolean =>
  !(entry === GROUP_START && entries[index + 1] === GROUP_END) &&
  !(entry === GROUP_END && entries[index - 1] === GROUP_START)

/** Whether the day has an item of this kind that waits to be done, at whatever time of day. */
export const hasOpenItem = (
  { dataById }: NormalizedHomeTableItemState,
  variant: HomeTableItemVariant,
  day: Date,
): boolean =>
  Object.values(dataById).some(
    row =>
      row.variant === variant &&
      row.status === HomeTableItemStatus.empty &&
      dayNumber(row.date) === dayNumber(day) &&
      !(row.startDate && row.startDate > day),
  )

/** The routines and groups to show, with the markers of the groups. */
export function filterRoutines(
  { dataIdList, dataById }: NormalizedHomeTableItemState,
  filter: RoutineFilter,
): string[] {
  return dataIdList
    .filter(entry => isGroupMarker(entry) || isVisible(dataById[entry], filter))
    .filter((entry, index, entries) => !isOfEmptyGroup(entry, index, entries, dataById))
    .filter(enclosesSomething)
}

/** The routines' places in the list, counted from 1 across all groups; groups have none. */
export function numberRoutines(entries: readonly string[], rows: Rows): Record<string, number> {
  const routines = entries.filter(entry => rows[entry] && !isGroup(rows[entry]))
  return Object.fromEntries(routines.map((id, index) => [id, index + 1]))
}

/** Leaves out what stands in folded groups, except the groups' own rows. */
export function hideFoldedRoutines(
  entries: readonly string[],
  rows: Rows,
  folding: GroupFoldingInfo,
): string[] {
  let isFolded = false
  return entries.filter((entry, index) => {
    if (entry === GROUP_START) isFolded = folding[entries[index + 1] ?? ''] === true
    if (entry === GROUP_END) isFolded = false
    return !isFolded || isGroupMarker(entry) || isGroup(rows[entry])
  })
}

export interface TodoFilter {
  selectedDate: Date
  /** Today: other days keep their done todos. */
  currentDate: Date
  isCompletedTodosHidden: boolean
  timeFilter: HomeTimeFilter
}

/** The selected day's todos; the table holds those of the whole week. */
export function filterTodos(
  { dataIdList, dataById }: NormalizedHomeTableItemState,
  { selectedDate, currentDate, isCompletedTodosHidden, timeFilter }: TodoFilter,
): string[] {
  const day = dayNumber(selectedDate)
  const hidesDone = isCompletedTodosHidden && day === dayNumber(currentDate)
  return dataIdList.filter(id => {
    const row = dataById[id]
    return (
      row?.variant === HomeTableItemVariant.Todo &&
      dayNumber(row.date) === day &&
      !(hidesDone && row.status === HomeTableItemStatus.success) &&
      isAtTimeOfDay(row, timeFilter)
    )
  })
}
