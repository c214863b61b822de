/**
 * Finds the item that a widget's link names. Any app or web page can open such a link, and habit
 * ids are not secret. So the link only identifies one of today's items, and all other data comes
 * from the app.
 */
import { core } from '#/data/core'
import { dayNumber } from '#/domain/dates'
import { Todo } from '#/domain/home-table/todo'
import { unrecordedDay } from '#/domain/routines/routine-days'
import { RoutineRecord } from '#/domain/routines/routine-record'
import type { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'
import { getEffectiveTemplate } from '#/domain/routines/routine-template-versioning'
import { waitAtMost } from '#/domain/wait'
import { decodeBase64Url } from '#/platform/base64-url'
import type { RootState } from '#/store/reducers'
import { isWeekHeld } from '#/store/week/sync-state'

interface Pressed {
  userUid: string
  id: string
  date: Date
}

const isToday = (date: Date) => dayNumber(date) === dayNumber(new Date())

/** Returns null unless the text names an item of this person and of today. */
function readPressed<Item extends { userUid: string; date: Date }>(
  text: string | null,
  userUid: string,
  deserialize: (text: string) => Item,
  idOf: (item: Item) => string,
): Pressed | null {
  try {
    const item = deserialize(decodeBase64Url(text ?? ''))
    const id = idOf(item)
    // The id becomes part of a document path.
    const isOwn = item.userUid === userUid && Boolean(id) && !id.includes('/')
    return isOwn && isToday(item.date) ? { userUid, id, date: item.date } : null
  } catch {
    return null
  }
}

const LONGEST_LOOK = 2_000

/** Loads an item that is not in the store. Returns undefined without a network. */
async function lookUp<Item>(stored: Promise<Item>): Promise<Item | undefined> {
  return (await waitAtMost(LONGEST_LOOK, stored).catch(() => undefined)) ?? undefined
}

export async function findPressedRoutine(query: URLSearchParams, state: RootState) {
  const pressed = readPressed(
    query.get('base64RoutineRecord'),
    state.user.profile?.userUid ?? '',
    text => RoutineRecord.deserializeUTC(text),
    ({ routineId }) => routineId,
  )
  if (!pressed) return null
  const { userUid, id, date } = pressed
  const { routine, routineRecord, routineRecordTemplate } = state
  // While a week is loading, the store has empty records for its days.
  const heldRecords = isWeekHeld(state) ? routineRecord.routineRecords[id] : undefined
  const isThatDay = (record: RoutineRecord) => dayNumber(record.date) === dayNumber(date)
  const days = { userUid, routineId: id, dateGte: date, dateLte: date }
  const inEffect = (allTemplates?: readonly RoutineRecordTemplate[]) =>
    getEffectiveTemplate({ allTemplates, selectedDate: date })
  const [found, template, record] = await Promise.all([
    routine.routines.find(held => held.id === id) ?? lookUp(core.routine.find(userUid, id)),
    inEffect(routineRecordTemplate.routineRecordTemplates[id]) ??
      lookUp(core.routineRecordTemplate.listOf(userUid, [id])).then(inEffect),
    heldRecords?.find(isThatDay) ??
      lookUp(core.routineRecord.listByRoutineId(days)).then(records => records?.[0]),
  ])
  if (!found || !template) return null
  return { routine: found, template, record: record ?? unrecordedDay(found, template, date) }
}

export async function findPressedTodo(
  query: URLSearchParams,
  { todo, user }: RootState,
): Promise<Todo | undefined> {
  const pressed = readPressed(
    query.get('base64Todo'),
    user.profile?.userUid ?? '',
    text => Todo.deserialize(text),
    ({ id }) => id,
  )
  if (!pressed) return undefined
  const { userUid, date } = pressed
  const isPressed = (held: Todo) => held.id === pressed.id && isToday(held.date)
  const day = { userUid, dateGte: date, dateLte: date }
  return todo.todos.find(isPressed) ?? (await lookUp(core.todo.list(day)))?.find(isPressed)
}
