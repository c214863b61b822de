/** Builds the selected day's rows on Home from the store. */
import equal from 'fast-deep-equal'
import { dayNumber } from '#/domain/dates'
import { buildDayTable, type DayTableSource } from '#/domain/home-table/day-table'
import { type GroupMarker, isGroupMarker } from '#/domain/home-table/home-table'
import type { HomeTableItemInfo } from '#/domain/home-table/home-table-item'
import type { RootState } from './reducers'
import { isLoading } from './status'
import { isInWeek } from './week/dates'

export const isHomeTableLoading = (state: RootState): boolean =>
  [
    state.routine.routinesStatus,
    state.routineRecordTemplate.routineRecordTemplatesStatus,
    state.routineRecord.routineRecordsStatus,
    state.todo.todosStatus,
    state.order.selectedOrderTemplateStatus,
    state.todoOrder.selectedTodoOrderTemplateStatus,
    state.routineGroupOwner.routineGroupOwnersStatus,
    state.routineGroupOwnerTemplate.routineGroupOwnerTemplatesStatus,
  ].some(isLoading)

export const selectDayTableSource = (state: RootState): DayTableSource => ({
  date: state.home.selectedDate,
  routines: state.routine.routines,
  records: state.routineRecord.routineRecords,
  versions: state.routineRecordTemplate.routineRecordTemplates,
  groups: state.routineGroupOwner.routineGroupOwners,
  groupVersions: state.routineGroupOwnerTemplate.routineGroupOwnerTemplates,
  todos: state.user.profile ? state.todo.todos.filter(isInWeek(state.home)) : [],
  order: state.order.selectedOrderTemplate.orderedIds,
  todoOrder: state.todoOrder.selectedTodoOrderTemplate.orderedIds,
})

const isSameDay = (one: HomeTableItemInfo, other: HomeTableItemInfo): boolean =>
  dayNumber(one.date) === dayNumber(other.date)

/** The counts of a group are only set later, when the rows enter the table. */
const notCompared = [
  'updatedAt',
  'groupedRoutineCount',
  'groupedRoutinePerformCount',
  'isTimerComplete',
]

const looksLike = (one: HomeTableItemInfo, other: HomeTableItemInfo): boolean =>
  Object.entries(one).every(([name, value]) => {
    const otherValue = other[name as keyof HomeTableItemInfo]
    return value === otherValue || notCompared.includes(name) || equal(value, otherValue)
  })

/** When each routine's row was last tapped. Entries are removed once the record has caught up. */
export type TapTimes = Map<string, number>

/**
 * Keeps a row that was tapped after its record was read. Also keeps the old object if the new row
 * looks the same, so that it does not render again.
 */
function keepHeldRow(
  held: HomeTableItemInfo | undefined,
  built: HomeTableItemInfo,
  taps: TapTimes,
) {
  if (!held || !isSameDay(held, built)) return built
  const isTapped = taps.get(held.id) === held.updatedAt.getTime()
  const isNewer = isTapped && held.updatedAt > built.updatedAt
  // From now on the row follows the record, even if another device's clock is behind.
  if (!isNewer) taps.delete(held.id)
  const row = isNewer ? held.copyWith({ isInGroup: built.isInGroup }) : built
  return looksLike(held, row) ? held : row
}

export function buildHomeTableItems(
  state: RootState,
  taps: TapTimes = new Map(),
): (HomeTableItemInfo | GroupMarker)[] {
  const { dataById } = state.home.homeTableData
  return buildDayTable(selectDayTableSource(state)).map(entry =>
    isGroupMarker(entry) ? entry : keepHeldRow(dataById[entry.id], entry, taps),
  )
}
