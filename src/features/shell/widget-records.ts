/**
 * The records that a widget's address carries. Any app or web page can open such an address, and a
 * widget may have drawn its copy long ago: only the signed-in person's records count, and never
 * more than what the app knows to be newer.
 */
import { core } from '#/data/core'
import { dayNumber } from '#/domain/dates'
import { Todo } from '#/domain/home-table/todo'
import { Routine } from '#/domain/routines/routine'
import { RoutineRecord } from '#/domain/routines/routine-record'
import { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'
import { waitAtMost } from '#/domain/wait'
import type { RootState } from '#/store/reducers'
import { decodeBase64Url } from './app-url'

interface OwnedRecord {
  id: string
  userUid: string
}

const hasValidDates = (item: object): boolean =>
  Object.values(item).every(value => !(value instanceof Date) || !Number.isNaN(value.getTime()))

/** Null for whatever is no record of this person. */
function readOwn<Item extends OwnedRecord>(
  text: string | null,
  userUid: string,
  deserialize: (text: string) => Item,
): Item | null {
  try {
    const item = deserialize(decodeBase64Url(text ?? ''))
    // Ids become parts of document paths.
    const isOwn = item.userUid === userUid && !item.id.includes('/')
    return isOwn && hasValidDates(item) ? item : null
  } catch {
    return null
  }
}

export function readWidgetRoutine(query: URLSearchParams, userUid: string) {
  const read = <Item extends OwnedRecord>(name: string, deserialize: (text: string) => Item) =>
    readOwn(query.get(name), userUid, deserialize)
  const routine = read('base64Routine', text => Routine.deserializeUTC(text))
  const template = read('base64RoutineRecordTemplate', text =>
    RoutineRecordTemplate.deserializeUTC(text),
  )
  const record = read('base64RoutineRecord', text => RoutineRecord.deserializeUTC(text))
  if (!routine || !template || !record) return null
  return record.routineId === routine.id ? { routine, template, record } : null
}

export const readWidgetTodo = (query: URLSearchParams, userUid: string): Todo | null =>
  readOwn(query.get('base64Todo'), userUid, text => Todo.deserialize(text))

const LONGEST_LOOK = 2_000

/** Looks into the cloud for a day that the home does not hold; without a network there is none. */
async function lookUp<Item>(stored: Promise<Item[]>): Promise<Item[]> {
  return (await waitAtMost(LONGEST_LOOK, stored).catch(() => [])) ?? []
}

const newer = <Item extends { updatedAt: Date }>(given: Item, held: Item | undefined): Item =>
  held && held.updatedAt > given.updatedAt ? held : given

/** The newest state of the day that the widget has recorded. */
export async function findNewestRecord(
  given: RoutineRecord,
  { routineRecord }: RootState,
): Promise<RoutineRecord> {
  const { userUid, routineId, date } = given
  const isSameDay = (record: RoutineRecord) => dayNumber(record.date) === dayNumber(date)
  const held = routineRecord.routineRecords[routineId]?.find(isSameDay)
  const bounds = { userUid, routineId, dateGte: date, dateLte: date }
  return newer(given, held ?? (await lookUp(core.routineRecord.listByRoutineId(bounds)))[0])
}

export async function findNewestTodo(given: Todo, { todo }: RootState): Promise<Todo> {
  const { userUid, date } = given
  const isSame = ({ id }: Todo) => id === given.id
  const held = todo.todos.find(isSame)
  const bounds = { userUid, dateGte: date, dateLte: date }
  return newer(given, held ?? (await lookUp(core.todo.list(bounds))).find(isSame))
}
