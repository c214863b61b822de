/** The phone's user and store, with helpers to find things in it. */
import { startOfDay } from '#/domain/dates'
import { getEffectiveTemplate } from '#/domain/routines/routine-template-versioning'
import { createStore } from '#/store/create-store'

/** A restart replaces the store. */
export const held = { store: createStore(), userUid: '' }

export const today = () => startOfDay(new Date())
export const getState = () => held.store.getState()
export const heldOrder = () => getState().order.selectedOrderTemplate.orderedIds

export const findRoutine = (id: string) =>
  getState().routine.routines.find(routine => routine.id === id)
export const findTodo = (id: string) => getState().todo.todos.find(todo => todo.id === id)
export const findDay = (id: string, date: Date) =>
  getState().routineRecord.routineRecords[id]?.find(record => +record.date === +date)
export const findDiary = (date: Date) =>
  getState().dailyRetrospect.dailyRetrospects.find(diary => +diary.date === +date)

export const versionsOf = (id: string) =>
  getState().routineRecordTemplate.routineRecordTemplates[id] ?? []
export const findVersion = (id: string, selectedDate = today()) =>
  getEffectiveTemplate({ allTemplates: versionsOf(id), selectedDate })
