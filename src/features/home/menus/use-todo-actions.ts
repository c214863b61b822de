/*
 * Supplies the handlers behind a to-do's menu. Each press finds the to-do in the store by its id
 * and reports the button; modify then opens the form, while duplicate and delete ask first and
 * change the store only on confirmation. A to-do has no templates, so title and date come straight
 * from it.
 */
import { max } from 'date-fns/max'
import type { HomeTableItemInfo } from '#/domain/home-table/home-table-item'
import type { Todo } from '#/domain/home-table/todo'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { notify } from '#/services/modality'
import { navigateTo } from '#/services/navigation'
import { TodoFormMode } from '#/services/route-params'
import { RouteName } from '#/services/routes'
import { useAppStore } from '#/store/hooks'
import { todoDeleted, todoDuplicated } from '#/store/slices/todo'
import { ConfirmModalPelkoType, confirm } from '#/ui/modals'
import { copyTodo } from './copies'

/**
 * Both dialogs of this menu use the same key.
 */
const CONFIRM_KEY = 'FinishAndDeleteConfirmModal'

export function useTodoActions({ id }: HomeTableItemInfo) {
  const { dispatch, getState } = useAppStore()

  /** Does nothing if the to-do is no longer in the store. */
  const withTodo = (button: string, act: (todo: Todo) => void) => () => {
    // Looked up at the press, so the form and the dialogs get the to-do as it is then and not as
    // it was when the row was drawn.
    const todo = getState().todo.todos.find(held => held.id === id)
    if (!todo) return
    // Comes after the check, so a press on a missing to-do is not reported.
    trackEvent({ eventName: EventNames.press_todo_edit_button, data: { button } })
    act(todo)
  }

  return {
    modify: withTodo('modify', todo =>
      navigateTo(RouteName.TodoForm, { todoFormMode: TodoFormMode.Update, todo }),
    ),
    duplicate: withTodo('duplicate', todo => {
      const { title } = todo
      confirm({
        key: CONFIRM_KEY,
        pelkoType: ConfirmModalPelkoType.check,
        title: t('TODO_ACTION_DUPLICATE_TITLE'),
        body: t('TODO_ACTION_DUPLICATE_BODY', { title }),
        negativeButtonLabel: t('TODO_FORM_SCREEN_COPY_MODAL_NEGATIVE_BUTTON_LABEL'),
        positiveButtonLabel: t('TODO_FORM_SCREEN_COPY_MODAL_POSITIVE_BUTTON_LABEL'),
        onConfirm() {
          // A copy of a past to-do moves to the current date, and a later one keeps its day: with
          // the 10th as current date, the 8th becomes the 10th and the 12th stays. The current
          // date is read at confirmation.
          const createTodoPayload = copyTodo(todo, max([todo.date, getState().home.currentDate]))
          dispatch(todoDuplicated({ createTodoPayload, copyTargetItemId: id }))
          trackEvent({ eventName: EventNames.duplicate_active_todo })
          notify({ text: t('TODO_FORM_SCREEN_COPY_SUCCESS_TOAST_MESSAGE', { title }) })
        },
      })
    }),
    remove: withTodo('delete', todo =>
      confirm({
        key: CONFIRM_KEY,
        pelkoType: ConfirmModalPelkoType.warning,
        title: t('TODO_FORM_SCREEN_DELETE_BUTTON_LABEL'),
        body: t('TODO_FORM_SCREEN_DELETE_CONFIRM_MESSAGE', { title: todo.title }),
        negativeButtonLabel: t('TODO_FORM_SCREEN_DELETE_CONFIRM_NEGATIVE_BUTTON_LABEL'),
        positiveButtonLabel: t('TODO_FORM_SCREEN_DELETE_CONFIRM_POSITIVE_BUTTON_LABEL'),
        isPositiveButtonLabelColorRed: true,
        onConfirm() {
          // Removes the to-do that was found at the press. Only that press is reported; the
          // confirmation sends no event of its own.
          dispatch(todoDeleted(todo))
          notify({ text: t('TODO_FORM_SCREEN_DELETE_TOAST_MESSAGE') })
        },
      }),
    ),
  }
}
