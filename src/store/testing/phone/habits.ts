/** Commands for habits and to-dos. */
import { addDays, firstDay } from '#/domain/dates'
import type { RoutineRecordStatus } from '#/domain/enums'
import type { TodoStatus } from '#/domain/home-table/todo'
import { isRestDay } from '#/domain/lights/daily-light'
import type { RoutineRecordTemplate } from '#/domain/routines/routine-record-template'
import type { RoutineSettings } from '#/domain/routines/routine-settings'
import { pickChangedSettings } from '#/domain/routines/version-edit'
import {
  routineCreated,
  routineDeleted,
  routineFinished,
  routineVacationFinished,
  routineVacationStarted,
} from '#/store/slices/routine'
import { routineRecordUpdated } from '#/store/slices/routine-record'
import { routineRecordTemplateUpdated } from '#/store/slices/routine-record-template'
import { todoCreated, todoDeleted, todoUpdated } from '#/store/slices/todo'
import { newRoutine, newTodo } from '#/store/testing/new-items'
import {
  findDay,
  findRoutine,
  findTodo,
  findVersion,
  getState,
  held,
  today,
  versionsOf,
} from './held'

/** The open forms, with the settings that they opened with. */
const forms = new Map<string, RoutineRecordTemplate>()

const isRested = (date: Date) => isRestDay(getState().user.profile!, date)

export const habitCommands = {
  addHabit(id: string) {
    held.store.dispatch(routineCreated(newRoutine(held.userUid, { id, title: id })))
    return true
  },
  deleteHabit(id: string) {
    if (!findRoutine(id)) return false
    held.store.dispatch(routineDeleted({ routineId: id }))
    return true
  },
  finishHabit(id: string) {
    const routine = findRoutine(id)
    if (!routine || routine.finishDate) return false
    const ending = { finishDate: today(), updatedAt: new Date() }
    held.store.dispatch(routineFinished(routine.copyWith(ending)))
    return true
  },
  pause(id: string) {
    const routine = findRoutine(id)
    if (!routine || routine.vacationStartDate) return false
    held.store.dispatch(routineVacationStarted(routine.copyWith({ vacationStartDate: today() })))
    return true
  },
  resume(id: string) {
    const [routine, routineRecordTemplate] = [findRoutine(id), findVersion(id)]
    if (!routine?.vacationStartDate || !routineRecordTemplate) return false
    held.store.dispatch(routineVacationFinished({ routine, routineRecordTemplate }))
    return true
  },
  /** Not possible if the day already has this status, or during a vacation. */
  mark(id: string, date: Date, status: RoutineRecordStatus) {
    const before = findDay(id, date)
    if (!before || before.status === status || !findRoutine(id) || isRested(date)) return false
    held.store.dispatch(routineRecordUpdated({ record: before.copyWith({ status }), before }))
    return true
  },

  /** Leaves the form open, so that it may save older settings later. */
  openSettings(id: string) {
    const version = findVersion(id)
    if (version) forms.set(id, version)
    return Boolean(version)
  },
  saveSettings(id: string, changes: Partial<RoutineSettings>, isForAllDays: boolean) {
    const currentTemplate = findVersion(id)
    const opened = forms.get(id) ?? currentTemplate
    if (!currentTemplate || !opened || !findRoutine(id)) return false
    forms.delete(id)
    const changed = pickChangedSettings(opened, { ...(opened as RoutineSettings), ...changes })
    // An unchanged form would apply all its settings to all its days.
    if (Object.keys(changed).length === 0) return false
    const updateParams = { userUid: held.userUid, ...changed }
    const [from, to] = [isForAllDays ? firstDay() : today(), addDays(today(), 3650)]
    const edit = { currentTemplate, currentTemplates: versionsOf(id), updateParams, from, to }
    held.store.dispatch(routineRecordTemplateUpdated(edit))
    return true
  },

  addTodo(id: string, date: Date) {
    held.store.dispatch(todoCreated(newTodo(held.userUid, id, date)))
    return true
  },
  markTodo(id: string, status: TodoStatus) {
    const todo = findTodo(id)
    if (!todo || todo.status === status || isRested(todo.date)) return false
    held.store.dispatch(todoUpdated(todo.copyWith({ status }), todo))
    return true
  },
  deleteTodo(id: string) {
    const todo = findTodo(id)
    if (todo) held.store.dispatch(todoDeleted(todo))
    return Boolean(todo)
  },
}

export const closeSettings = () => forms.clear()
