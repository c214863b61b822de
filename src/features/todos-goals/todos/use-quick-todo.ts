import { useEffect, useRef, useState } from 'react'
import type { TextInput } from 'react-native'
import type { Todo } from '#/domain/home-table/todo'
import { isMissed, switchedOn } from '#/domain/routines/alarm-time'
import { getRoutineInitialStartDate } from '#/domain/routines/routine-form'
import { mayNotify } from '#/features/routine-editing/alarm/may-notify'
import { warnIfMuted } from '#/features/routine-editing/alarm/warn-if-muted'
import { inBackground } from '#/platform/background'
import { getNotificationPermission } from '#/platform/notifications'
import { EventNames } from '#/services/analytics-names'
import { goBack, navigateTo } from '#/services/navigation'
import { TodoFormMode } from '#/services/route-params'
import { RouteName } from '#/services/routes'
import { useAppStore } from '#/store/hooks'
import { todoCreated } from '#/store/slices/todo'
import { refuse } from '#/ui/form/refuse'
import { useMovingDay } from '#/ui/form/use-moving-day'
import { createBlankTodo, type SaveTodoType, toCreatePayload, trackTodo } from './new-todo'

const BANNER_DURATION = 1_200

/** The to-do being typed, and whether the keyboard, calendar or time wheel is open. */
export function useQuickTodo() {
  const store = useAppStore()
  const { dispatch, getState } = store
  const field = useRef<TextInput>(null)
  const [todo, setTodo] = useState(() => {
    const { user, home } = getState()
    const date = getRoutineInitialStartDate(user.profile, home.selectedDate)
    return createBlankTodo(user.profile?.userUid ?? '', date)
  })
  const [panel, setPanel] = useState<'calendar' | 'time'>()
  const [savedTitle, setSavedTitle] = useState<string>()
  const set = (changes: Parameters<Todo['copyWith']>[0]) => setTodo(last => last.copyWith(changes))
  const isBlank = todo.title.trim() === ''
  useMovingDay(todo.date, date => set({ date }))

  const hasBanner = savedTitle !== undefined
  useEffect(() => {
    if (!hasBanner) return
    const timer = setTimeout(() => setSavedTitle(undefined), BANNER_DURATION)
    return () => clearTimeout(timer)
  }, [hasBanner])

  /** Opens the given panel, or the keyboard if none is given. */
  function show(next?: typeof panel): void {
    setPanel(next)
    if (next) field.current?.blur()
    else field.current?.focus()
  }

  function switchAlarmOff(): void {
    set({ isAlarmEnabled: false })
    show()
  }

  async function checkPermission(): Promise<void> {
    // Turns the reminder off if permission is refused, but not if the person goes to the settings.
    const isBlocked = (await getNotificationPermission()) === 'blocked'
    if (!(await mayNotify({ onCancel: switchAlarmOff })) && !isBlocked) switchAlarmOff()
  }

  function toggleAlarm(): void {
    if (todo.isAlarmEnabled) switchAlarmOff()
    else {
      set(switchedOn(todo, todo.date))
      show('time')
      inBackground(checkPermission(), 'checkPermission')
    }
  }

  function save(type: SaveTodoType): void {
    if (isBlank) field.current?.focus()
    if (isBlank || !todo.userUid) return
    if (todo.isAlarmEnabled && isMissed(todo, todo.date)) {
      refuse('TODO_FORM_SCREEN_VALIDATION_TOAST_MESSAGE_ALARM')
      return
    }
    dispatch(todoCreated(toCreatePayload(todo, todo.userUid)))
    warnIfMuted(getState().user.profile, todo, { day: todo.date })
    setSavedTitle(todo.title)
    setTodo(createBlankTodo(todo.userUid, todo.date))
    show()
    trackTodo(EventNames.save_new_todo, type, todo)
  }

  function enlarge(): void {
    goBack()
    navigateTo(RouteName.TodoForm, { todoFormMode: TodoFormMode.Create, todo })
  }

  return {
    field,
    todo,
    set,
    isBlank,
    panel,
    show,
    savedTitle,
    toggleAlarm,
    switchAlarmOff,
    save,
    enlarge,
  }
}
