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

/** By group id. True if the group is folded. */
export type GroupFoldingInfo = Readonly<Record<string, boolean>>

export interface RoutineFilter {
  /** Today. On other days, completed routines stay visible. */
  currentDate: Date
  /** Includes routines that are not due on the day. */
  isAllRoutineVisible: boolean
  isCompletedRoutinesHidden: boolean
  areSecretsHidden?: boolean
  timeFilter: HomeTimeFilter
}

type Rows = NormalizedHomeTableItemState['dataById']

const isGroup = (row?: HomeTableItemInfo) => row?.variant === HomeTableItemVariant.GroupOwner

/** Items without a time of day match every filter. */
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

/** Drops the markers of empty groups, which would only leave a gap. */
const enclosesSomething = (entry: string, index: number, entries: readonly string[]): boolean =>
  !(entry === GROUP_START && entries[index + 1] === GROUP_END) &&
  !(entry === GROUP_END && entries[index - 1] === GROUP_START)

/** Whether an item of this kind is still to be done on the day, at any time of day. */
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

/** The ids of the visible routines and groups, with group markers. */
export function filterRoutines(
  { dataIdList, dataById }: NormalizedHomeTableItemState,
  filter: RoutineFilter,
): string[] {
  return dataIdList
    .filter(entry => isGroupMarker(entry) || isVisible(dataById[entry], filter))
    .filter((entry, index, entries) => !isOfEmptyGroup(entry, index, entries, dataById))
    .filter(enclosesSomething)
}

/** Numbers the routines from 1 across all groups. Groups have no number. */
export function numberRoutines(entries: readonly string[], rows: Rows): Record<string, number> {
  const routines = entries.filter(entry => rows[entry] && !isGroup(rows[entry]))
  return Object.fromEntries(routines.map((id, index) => [id, index + 1]))
}

/** Removes the routines of folded groups, but not the groups' own rows. */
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
  /** Today. On other days, done to-dos stay visible. */
  currentDate: Date
  isCompletedTodosHidden: boolean
  timeFilter: HomeTimeFilter
}

/** Picks the selected day's to-dos. The table contains the whole week's to-dos. */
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
