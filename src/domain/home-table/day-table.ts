/** The rows of one day, for one's own home and for another person's alike. */
import { dayNumber } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import type { Routine } from '#/domain/routines/routine'
import { getRoutineRecord } from '#/domain/routines/routine-days'
import type { RoutineGroupOwner, RoutineGroupOwnerTemplate } from '#/domain/routines/routine-group'
import type { RoutineRecord } from '#/domain/routines/routine-record'
import type { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'
import { getEffectiveTemplate } from '#/domain/routines/routine-template-versioning'
import type { GroupMarker } from './home-table'
import { HomeTableItemInfo, HomeTableItemStatus } from './home-table-item'
import type { OrderedEntry } from './order-template'
import { mapTemplateOrderIdsToOrganizeOrderIds, organizeHomeTableItems } from './organize'
import type { Todo } from './todo'

type ById<Item> = Readonly<Record<string, readonly Item[] | undefined>>

/** A person's week, and the day of it to show. */
export interface DayTableSource {
  date: Date
  routines: readonly Routine[]
  /** Every day of the week, as `calculateRecordsOfRoutines` gives them. */
  records: ById<RoutineRecord>
  versions: ById<RoutineRecordTemplate>
  groups: readonly RoutineGroupOwner[]
  groupVersions: ById<RoutineGroupOwnerTemplate>
  /** All of them become rows; `filterTodos` picks those of a day. */
  todos: readonly Todo[]
  /** The order of routines and groups in force on the day. */
  order: readonly OrderedEntry[]
  /** Only its owner may read it. Without one the todos come first, by their age. */
  todoOrder?: readonly string[]
}

interface RoutineDay {
  routine: Routine
  record: RoutineRecord
  template: RoutineRecordTemplate
}

interface RoutineDays {
  days: RoutineDay[]
  /** Some routine that has begun has no day yet. */
  isIncomplete: boolean
}

/** The routines that run at all in the week, each with its record and version of the day. */
export function findRoutineDays({
  date,
  routines,
  records,
  versions,
}: DayTableSource): RoutineDays {
  const days: RoutineDay[] = []
  let isIncomplete = false
  for (const routine of routines) {
    const allRecords = records[routine.id] ?? []
    const record = getRoutineRecord({ allRecords, selectedDate: date })
    const template = getEffectiveTemplate({
      allTemplates: versions[routine.id],
      selectedDate: date,
    })
    if (!record || !template)
      isIncomplete ||= routine.startDate !== null && routine.startDate <= date
    else if (allRecords.some(({ status }) => status !== RoutineRecordStatus.disabled))
      days.push({ routine, record, template })
  }
  return { days, isIncomplete }
}

/** A routine is gone from the day on which it is finished or paused, unless it was done that day. */
function isOver({ date, status, vacationStartDate, finishDate }: HomeTableItemInfo): boolean {
  const hasCome = (end: Date | null) => end !== null && dayNumber(date) >= dayNumber(end)
  const isDone = status === HomeTableItemStatus.success || status === HomeTableItemStatus.rest
  return (hasCome(finishDate) || hasCome(vacationStartDate)) && !isDone
}

/** The rows in their order, with the markers of the groups. */
export function buildDayTable(source: DayTableSource): (HomeTableItemInfo | GroupMarker)[] {
  const { date, todoOrder } = source
  const routines = findRoutineDays(source)
    .days.map(({ record, routine, template }) =>
      HomeTableItemInfo.fromRoutineRecord(record, routine, template),
    )
    .filter(row => !isOver(row))
  const groups = source.groups.flatMap(owner => {
    const allTemplates = source.groupVersions[owner.id]
    const template = getEffectiveTemplate({ allTemplates, selectedDate: date })
    return template ? [HomeTableItemInfo.fromRoutineGroupOwner(owner, template, date)] : []
  })
  const routineRows = organizeHomeTableItems({
    orderIds: mapTemplateOrderIdsToOrganizeOrderIds(source.order),
    items: [...routines, ...groups],
  })
  const todoRows = organizeHomeTableItems({
    orderIds: todoOrder ?? [],
    items: source.todos.map(HomeTableItemInfo.fromTodo),
  })
  return todoOrder ? [...routineRows, ...todoRows] : [...todoRows, ...routineRows]
}
