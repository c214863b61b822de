import { addDays, startOfDay } from '#/domain/dates'
import { TodoTime } from '#/domain/home-table/todo'
import { uuid } from '#/platform/uuid'
import { makeRoutine } from '#/store/make-routine'
import type { CreateRoutinePayload } from '#/store/slices/routine'
import type { CreateRoutineGroupOwnerPayload } from '#/store/slices/routine-group-owner'
import type { CreateTodoPayload } from '#/store/slices/todo'

export const today = startOfDay(new Date())

export const newRoutine = (
  userUid: string,
  changes: Partial<CreateRoutinePayload> = {},
): CreateRoutinePayload =>
  makeRoutine({ userUid, title: 'Drink water', startDate: addDays(today, -30), ...changes })

export const newGroup = (userUid: string, title: string): CreateRoutineGroupOwnerPayload => ({
  id: uuid(),
  userUid,
  title,
  startDate: addDays(today, -30),
  finishDate: null,
  occasion: '',
  icon: '🌅',
  highlightColor: null,
  isTimerEnabled: false,
  isAlarmEnabled: false,
  isSoundAlarm: false,
  alarmTime: null,
  alarmOffset: null,
  timerInfo: {},
  isSecret: false,
})

/** Its title is its id. */
export const newTodo = (userUid: string, id: string, date = today): CreateTodoPayload => ({
  id,
  userUid,
  date,
  title: id,
  occasion: '',
  reason: '',
  icon: '🛒',
  category: [],
  time: [TodoTime.Day],
  isAlarmEnabled: false,
  isSoundAlarm: false,
  alarmTime: null,
  alarmOffset: null,
  isSecret: false,
  highlightColor: null,
})
