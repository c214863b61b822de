/** Builds the rows of one day, for the user's own home and for other people's. */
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

export interface DayTableSource {
  date: Date
  routines: readonly Routine[]
  /** Records of every day of the week, from `calculateRecordsOfRoutines`. */
  records: ById<RoutineRecord>
  versions: ById<RoutineRecordTemplate>
  groups: readonly RoutineGroupOwner[]
  groupVersions: ById<RoutineGroupOwnerTemplate>
  /** All to-dos become rows. `filterTodos` then picks those of the day. */
  todos: readonly Todo[]
  /** The order of routines and groups that is in effect on the day. */
  order: readonly OrderedEntry[]
  /** Other people cannot read it. Without it, to-dos come first, oldest first. */
  todoOrder?: readonly string[]
}

interface RoutineDay {
  routine: Routine
  record: RoutineRecord
  template: RoutineRecordTemplate
}

interface RoutineDays {
  days: RoutineDay[]
  /** A routine has started, but its record or version for the day is missing. */
  isIncomplete: boolean
}

/** Only routines that are due at some point in the week. */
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

/** Finished routines are hidden. Paused ones are shown only on days on which they were done. */
function isOver({ date, status, vacationStartDate, finishDate }: HomeTableItemInfo): boolean {
  const hasCome = (end: Date | null) => end !== null && dayNumber(date) >= dayNumber(end)
  const isDone = status === HomeTableItemStatus.success || status === HomeTableItemStatus.rest
  return hasCome(finishDate) || (hasCome(vacationStartDate) && !isDone)
}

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
