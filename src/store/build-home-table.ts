/** Makes the rows of the home table out of everything that the store holds of the selected day. */
import equal from 'fast-deep-equal'
import { dayNumber } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import { type GroupMarker, isGroupMarker } from '#/domain/home-table/home-table'
import { HomeTableItemInfo, HomeTableItemVariant } from '#/domain/home-table/home-table-item'
import {
  mapTemplateOrderIdsToOrganizeOrderIds,
  organizeHomeTableItems,
} from '#/domain/home-table/organize'
import type { Routine } from '#/domain/routines/routine'
import { getRoutineRecord } from '#/domain/routines/routine-days'
import type { RoutineRecord } from '#/domain/routines/routine-record'
import type { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'
import { getEffectiveTemplate } from '#/domain/routines/routine-template-versioning'
import type { RootState } from './reducers'
import { isLoading } from './status'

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

/** A routine on the selected day. */
interface RoutineDay {
  routine: Routine
  record: RoutineRecord
  template: RoutineRecordTemplate
}

interface RoutineDays {
  days: RoutineDay[]
  /** Some routine has no day yet: it is new, or the week has just changed. */
  isIncomplete: boolean
  /** The records held are those of another week. */
  isOtherWeek: boolean
}

export function findRoutineDays({
  home: { selectedDate },
  routine: { routines },
  routineRecord: { routineRecords },
  routineRecordTemplate: { routineRecordTemplates },
}: RootState): RoutineDays {
  const days: RoutineDay[] = []
  let isIncomplete = false
  let isOtherWeek = false
  for (const routine of routines) {
    const allRecords = routineRecords[routine.id]
    const record = getRoutineRecord({ allRecords, selectedDate })
    const allTemplates = routineRecordTemplates[routine.id]
    const template = getEffectiveTemplate({ allTemplates, selectedDate })
    if (!record || !template) isIncomplete = true
    else if (allRecords.some(({ status }) => status !== RoutineRecordStatus.disabled))
      days.push({ routine, record, template })
    if (!record && allRecords?.length) isOtherWeek = true
  }
  return { days, isIncomplete, isOtherWeek }
}

/** A routine is gone on the first day of its pause and on the day it is finished. */
const isOver = ({ date, vacationStartDate, finishDate }: HomeTableItemInfo): boolean =>
  [vacationStartDate, finishDate].some(end => end !== null && dayNumber(date) >= dayNumber(end))

const isSameDay = (one: HomeTableItemInfo, other: HomeTableItemInfo): boolean =>
  dayNumber(one.date) === dayNumber(other.date)

/** The table counts the members of a group by itself, after the rows are built. */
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

/**
 * A routine that was recorded after its record was read stays as it is on the screen. An equal row
 * stays the same object, so that nothing is drawn again for it.
 */
function keepHeldRow(held: HomeTableItemInfo | undefined, built: HomeTableItemInfo) {
  if (!held || !isSameDay(held, built)) return built
  const isNewer = built.variant === HomeTableItemVariant.Routine && held.updatedAt > built.updatedAt
  const row = isNewer ? held.copyWith({ isInGroup: built.isInGroup }) : built
  return looksLike(held, row) ? held : row
}

export function buildHomeTableItems(
  state: RootState,
  routineDays: readonly RoutineDay[],
): (HomeTableItemInfo | GroupMarker)[] {
  const { home, order, todoOrder, todo, user, routineGroupOwner } = state
  const { selectedDate } = home
  const { routineGroupOwnerTemplates } = state.routineGroupOwnerTemplate

  const routines = routineDays
    .map(({ record, routine, template }) =>
      HomeTableItemInfo.fromRoutineRecord(record, routine, template),
    )
    .filter(row => !isOver(row))
  const groups = routineGroupOwner.routineGroupOwners.flatMap(owner => {
    const allTemplates = routineGroupOwnerTemplates[owner.id]
    const template = getEffectiveTemplate({ allTemplates, selectedDate })
    return template ? [HomeTableItemInfo.fromRoutineGroupOwner(owner, template, selectedDate)] : []
  })
  const todos = user.profile ? todo.todos.map(HomeTableItemInfo.fromTodo) : []

  return [
    ...organizeHomeTableItems({
      orderIds: mapTemplateOrderIdsToOrganizeOrderIds(order.selectedOrderTemplate.orderedIds),
      items: [...routines, ...groups],
    }),
    ...organizeHomeTableItems({
      orderIds: todoOrder.selectedTodoOrderTemplate.orderedIds,
      items: todos,
    }),
  ].map(entry =>
    isGroupMarker(entry) ? entry : keepHeldRow(home.homeTableData.dataById[entry.id], entry),
  )
}
