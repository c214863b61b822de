import { expect, test } from 'vitest'
import { addDays } from '#/domain/dates'
import { RecurrenceFrequency } from '#/domain/enums'
import { TodoStatus } from '#/domain/home-table/todo'
import { sampleRoutine, sampleTodo, sampleVersion } from '#/domain/testing/samples'
import { copyRoutine, copyTodo } from './copies'

const silent = { isAlarmEnabled: false, isSoundAlarm: false, alarmTime: null }
const alarm = { isAlarmEnabled: true, isSoundAlarm: true, alarmTime: 420 }
const day = new Date(2024, 5, 9)

test('a copied routine keeps its schedule and starts on the chosen day without a history or alarm', () => {
  const routine = sampleRoutine({ finishDate: day, successCount: 12 })
  const rhythm = { recurrenceFrequency: RecurrenceFrequency.Monthly, recurrenceMonthDay: [3, -1] }
  const copy = copyRoutine(routine, sampleVersion({ title: 'Walk', ...rhythm, ...alarm }), day)
  expect(copy).toMatchObject({
    ...rhythm,
    ...silent,
    title: 'Walk \u2b50\ufe0f',
    startDate: day,
    recurrenceStartedAt: day,
    finishDate: null,
    successCount: null,
  })
  expect(copy.id).not.toBe(routine.id)
})

test('a copied to-do is not done yet', () => {
  const todo = sampleTodo({ date: addDays(day, -1), status: TodoStatus.success, ...alarm })
  const copy = copyTodo(todo, day)
  expect(copy).toMatchObject({
    ...silent,
    title: 'Buy milk \u2b50\ufe0f',
    date: day,
    status: TodoStatus.empty,
  })
  expect(copy.id).not.toBe(todo.id)
})
