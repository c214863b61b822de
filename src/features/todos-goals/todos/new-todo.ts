/** Initial values and analytics events for both to-do forms. */
import { Todo, TodoStatus, TodoTime } from '#/domain/home-table/todo'
import { DEFAULT_ICON } from '#/domain/routines/routine-record-template'
import { trackEvent } from '#/services/analytics'
import { formatAlarmData, formatBoolean, unlessSecret } from '#/services/analytics-format'
import type { CreateTodoPayload } from '#/store/slices/todo'

/**
 * Says which way of saving was used. The values are sent to analytics as Type, so changing one
 * splits the reported data.
 */
export enum SaveTodoType {
  KeyboardButton = '키보드 저장 버튼',
  Copy = '퍼오기',
  PageSubmitButton = '페이지 저장',
  QuickSaveButton = '퀵 저장',
}

export function createBlankTodo(userUid: string, date: Date): Todo {
  const now = new Date()
  return new Todo({
    userUid,
    date,
    title: '',
    icon: DEFAULT_ICON,
    time: Object.values(TodoTime),
    occasion: '',
    reason: '',
    category: [],
    isAlarmEnabled: false,
    isSecret: false,
    status: TodoStatus.empty,
    longMemo: '',
    shortMemo: '',
    retrospect: '',
    createdAt: now,
    updatedAt: now,
  })
}

/** Copies a to-do as a new, open one for the given person. The worker clears its memos. */
export const toCreatePayload = (todo: Todo, userUid: string): CreateTodoPayload => ({
  ...todo,
  id: Todo.generateId(),
  userUid,
  status: TodoStatus.empty,
})

/**
 * Title and occasion pass through unlessSecret, whereas the other fields are sent for every to-do.
 * The emoji itself is not reported, only whether it differs from the default.
 */
export const trackTodo = (eventName: string, type: SaveTodoType, todo: Todo): void =>
  trackEvent({
    eventName,
    data: {
      Type: type,
      ...unlessSecret(todo, { Title: todo.title, MomentDetail: todo.occasion }),
      'Custom Emoji': formatBoolean(todo.icon !== DEFAULT_ICON),
      TodoDay: todo.date,
      Alarm: formatAlarmData(todo.isAlarmEnabled, todo.isSoundAlarm),
      'Time Filter': todo.time,
      Secret: formatBoolean(todo.isSecret),
    },
  })
