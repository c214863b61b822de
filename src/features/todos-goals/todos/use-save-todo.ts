import { core } from '#/data/core'
import { dayNumber, isAfterThisWeek } from '#/domain/dates'
import type { Todo } from '#/domain/home-table/todo'
import { StatisticsName } from '#/domain/lights/statistics'
import type { UserProfile } from '#/domain/people/user-profile'
import { useNavigateToHome } from '#/features/home/use-navigate-to-home'
import { warnIfMuted } from '#/features/routine-editing/alarm/warn-if-muted'
import {
  announceStart,
  type CreationMessage,
  greet,
} from '#/features/routine-editing/creation-toasts'
import { t } from '#/localization/translation'
import { inBackground } from '#/platform/background'
import { kvStorage } from '#/platform/storage'
import { EventNames } from '#/services/analytics-names'
import { notify } from '#/services/modality'
import { goBack } from '#/services/navigation'
import { TodoFormMode } from '#/services/route-params'
import { useAppStore } from '#/store/hooks'
import { raiseFlag } from '#/store/raise-flag'
import { todoCreated, todoUpdated } from '#/store/slices/todo'
import { TODO_FIRST_ORDER_STORAGE_KEY } from '#/store/slices/todo-order'
import { SaveTodoType, toCreatePayload, trackTodo } from './new-todo'

const secretMessages: CreationMessage[] = [
  { icon: 'PelkoPromiseIcon', key: 'TODO_FORM_SCREEN_SECRET_CREATION_SUCCESS_MESSAGES_1' },
  { icon: 'PelkoDefaultIcon', key: 'TODO_FORM_SCREEN_SECRET_CREATION_SUCCESS_MESSAGES_2' },
]

const defaultMessages: CreationMessage[] = [
  { icon: 'PelkoCelebrateIcon', key: 'TODO_FORM_SCREEN_DEFAULT_CREATION_SUCCESS_MESSAGES_1' },
  { icon: 'PelkoGoodIcon', key: 'TODO_FORM_SCREEN_DEFAULT_CREATION_SUCCESS_MESSAGES_2' },
  { icon: 'PelkoCelebrateIcon', key: 'TODO_FORM_SCREEN_DEFAULT_CREATION_SUCCESS_MESSAGES_3' },
  { icon: 'PelkoDefaultIcon', key: 'TODO_FORM_SCREEN_DEFAULT_CREATION_SUCCESS_MESSAGES_4' },
  { icon: 'PelkoCheerIcon', key: 'TODO_FORM_SCREEN_DEFAULT_CREATION_SUCCESS_MESSAGES_5' },
]

const countSecret = ({ userUid }: UserProfile) =>
  inBackground(core.statistics.increment({ userUid, name: StatisticsName.secretRoutineCount }))

export function useSaveTodo(mode: TodoFormMode, opened: Todo) {
  const { dispatch, getState } = useAppStore()
  const navigateToHome = useNavigateToHome()

  function update(todo: Todo, profile: UserProfile): void {
    dispatch(todoUpdated(todo, opened))
    if (todo.isSecret && !opened.isSecret) {
      countSecret(profile)
      greet(secretMessages, profile.nickname)
    } else {
      trackTodo(EventNames.save_active_todo, SaveTodoType.PageSubmitButton, todo)
      const text = t('ROUTINE_FORM_SCREEN_UPDATE_SUCCESS_TOAST_MESSAGE', {
        nickname: profile.nickname,
      })
      notify({ icon: 'PelkoCheerIcon', text })
    }
    goBack()
  }

  function create(todo: Todo, profile: UserProfile): void {
    const { date, title, isSecret } = todo
    const isFirstOrder = kvStorage.getString(TODO_FIRST_ORDER_STORAGE_KEY) === 'true'
    dispatch(todoCreated({ ...toCreatePayload(todo, profile.userUid), isFirstOrder }))
    if (isSecret) countSecret(profile)
    trackTodo(EventNames.save_new_todo, SaveTodoType.PageSubmitButton, todo)
    raiseFlag(profile, 'habitFormVisitComplete')

    const isToday = dayNumber(date) === dayNumber(new Date())
    const isLater = isAfterThisWeek(date, profile)
    if (isToday) notify({ text: t('QUICK_TODO_FORM_TOAST_MESSAGE', { title }), delay: 2_000 })
    else if (isLater) announceStart(date)
    else greet(isSecret ? secretMessages : defaultMessages, profile.nickname)
    const showsItsDay = !isToday && !isLater
    navigateToHome({ shouldRefresh: false, ...(showsItsDay && { selectedDate: date }) })
  }

  function copy(todo: Todo, profile: UserProfile): void {
    dispatch(todoCreated(toCreatePayload(todo, profile.userUid)))
    trackTodo(EventNames.save_new_todo, SaveTodoType.Copy, todo)
    notify({
      text: t('TODO_FORM_SCREEN_SUBMIT_SUCCESS_TOAST_MESSAGE'),
      delay: 2_000,
      link: {
        label: t('TODO_FORM_SCREEN_SUBMIT_SUCCESS_TOAST_BUTTON_LABEL'),
        onPress: () => navigateToHome({ shouldRefresh: false, selectedDate: todo.date }),
      },
    })
    raiseFlag(profile, 'habitFormVisitComplete')
    goBack()
  }

  const savers = {
    [TodoFormMode.Create]: create,
    [TodoFormMode.Update]: update,
    [TodoFormMode.Copy]: copy,
  }
  return (todo: Todo): void => {
    const { profile } = getState().user
    if (!profile) return
    savers[mode](todo, profile)
    const before = mode === TodoFormMode.Update ? opened : null
    warnIfMuted(profile, todo, { day: todo.date, before })
  }
}
