import { Todo, TodoStatus } from '#/domain/home-table/todo'
import { Routine } from '#/domain/routines/routine'
import type { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'
import type { CreateRoutinePayload } from '#/store/slices/routine'
import type { CreateTodoPayload } from '#/store/slices/todo'

/** The star marks a copy. Copies have no alarm, because the original would ring too. */
const nameCopy = (title: string) => `${title} ⭐️`
const noAlarm = { isAlarmEnabled: false, isSoundAlarm: false, alarmTime: null }

/** Copies a version of a routine, to start on `startDate`. */
export const copyRoutine = (
  { userUid, variant }: Routine,
  version: RoutineRecordTemplate,
  startDate: Date,
): CreateRoutinePayload => ({
  ...version,
  ...noAlarm,
  id: Routine.generateId(),
  userUid,
  routineVariant: variant,
  title: nameCopy(version.title),
  startDate,
  recurrenceStartedAt: startDate,
  finishDate: null,
  goalCount: null,
  successCount: null,
  order: Date.now(),
})

export const copyTodo = (todo: Todo, date: Date): CreateTodoPayload => ({
  ...todo,
  date,
  ...noAlarm,
  id: Todo.generateId(),
  title: nameCopy(todo.title),
  status: TodoStatus.empty,
})
