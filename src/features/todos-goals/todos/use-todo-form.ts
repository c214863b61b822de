import { min } from 'date-fns/min'
import { useEffect, useState } from 'react'
import { calibrateHighlightColor } from '#/assets/theme'
import { core } from '#/data/core'
import { changedFields } from '#/domain/changes'
import { startOfDay } from '#/domain/dates'
import { ALL_ROUTINE_TIMES } from '#/domain/enums'
import { parseTodoTime, type Todo } from '#/domain/home-table/todo'
import { isMissed } from '#/domain/routines/alarm-time'
import { getRoutineInitialStartDate } from '#/domain/routines/routine-form'
import { useFormChoices } from '#/features/routine-editing/form-choices'
import { refuseIfDeleted } from '#/features/routine-editing/refuse-if-deleted'
import { type RouteParams, TodoFormMode } from '#/services/route-params'
import type { RouteName } from '#/services/routes'
import { useAppStore } from '#/store/hooks'
import { raiseFlag } from '#/store/raise-flag'
import { refuse } from '#/ui/form/refuse'
import { useConfirmLeave } from '#/ui/form/use-confirm-leave'
import { useMovingDay } from '#/ui/form/use-moving-day'
import { createBlankTodo } from './new-todo'
import { useSaveTodo } from './use-save-todo'

/** Unsaved changes to these fields are dropped without asking. */
const minorFields = ['highlightColor', 'isSoundAlarm']
/** The fields that decide when the reminder rings. */
const momentFields = ['date', 'isAlarmEnabled', 'alarmTime', 'alarmOffset']

export function useTodoForm({ todoFormMode: mode, todo: given }: RouteParams[RouteName.TodoForm]) {
  const { getState } = useAppStore()
  const [{ opened, minimumDate, isAlarmWanted }] = useState(() => {
    const { user, home } = getState()
    const todo = given ?? createBlankTodo(user.profile?.userUid ?? '', home.selectedDate)
    const isNew = !given || mode === TodoFormMode.Copy
    const date = isNew ? getRoutineInitialStartDate(user.profile, todo.date) : todo.date
    const isAlarmWanted = mode === TodoFormMode.Copy && todo.isAlarmEnabled
    const times = ALL_ROUTINE_TIMES.map(parseTodoTime)
    const ownTimes = times.filter(time => todo.time.includes(time))
    const startedAt = startOfDay(user.profile?.startedAt ?? new Date())
    return {
      // Normalized to what the form shows, so that only the person's edits count as changes.
      opened: todo.copyWith({
        date,
        time: ownTimes.length > 0 ? ownTimes : times,
        highlightColor: calibrateHighlightColor(todo.highlightColor),
        isAlarmEnabled: todo.isAlarmEnabled && !isAlarmWanted,
      }),
      isAlarmWanted,
      minimumDate: min([date, home.selectedDate, startedAt]),
    }
  })
  const [edited, setEdited] = useState(opened)
  const set = (changes: Parameters<Todo['copyWith']>[0]) =>
    setEdited(last => last.copyWith(changes))
  useMovingDay(mode === TodoFormMode.Update ? null : edited.date, date => set({ date }))
  const { occasion, timeFilter } = useFormChoices({
    occasion: opened.occasion,
    timeFilter: ALL_ROUTINE_TIMES.filter(time => opened.time.includes(parseTodoTime(time))),
  })
  const todo = edited.copyWith({ occasion, time: timeFilter.map(parseTodoTime) })

  const changes = changedFields(opened, todo)
  // A to-do that comes from the quick form has not been saved yet.
  const isHandedOver = mode === TodoFormMode.Create && given !== undefined
  const hasChanges = isHandedOver || changes.some(field => !minorFields.includes(field))
  // A reminder in the past blocks saving only if its time was changed.
  const isMomentNew =
    mode !== TodoFormMode.Update || changes.some(field => momentFields.includes(field))
  const { allowLeaving } = useConfirmLeave(
    mode !== TodoFormMode.Copy && todo.title !== '' && hasChanges,
  )
  useEffect(
    () => () => {
      const { profile } = getState().user
      if (profile && mode !== TodoFormMode.Copy) raiseFlag(profile, 'habitFormVisitComplete')
    },
    [getState, mode],
  )

  const saveTodo = useSaveTodo(mode, opened)
  const [isSaving, setIsSaving] = useState(false)

  return {
    todo,
    isAlarmWanted,
    minimumDate,
    isSaving,
    set,
    async save(): Promise<void> {
      if (todo.title.trim() === '') {
        refuse('TODO_FORM_SCREEN_VALIDATION_TOAST_MESSAGE_TITLE')
        return
      }
      if (isMomentNew && todo.isAlarmEnabled && isMissed(todo, todo.date)) {
        refuse('TODO_FORM_SCREEN_VALIDATION_TOAST_MESSAGE_ALARM')
        return
      }
      setIsSaving(true)
      const find = () => core.todo.getTodoFromServer(todo.id, todo.userUid)
      const isEdit = mode === TodoFormMode.Update
      if (isEdit && (await refuseIfDeleted(todo, getState().todo.todos, find))) {
        setIsSaving(false)
        return
      }
      allowLeaving()
      saveTodo(todo.copyWith({ updatedAt: new Date() }))
    },
  }
}
