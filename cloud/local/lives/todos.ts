/*
 * Turns sketches of to-dos into stored documents for one user and returns the to-dos. All of them
 * are built first, then stored, and finally grouped by date so that each day with to-dos gets one
 * order document. An empty list stores nothing.
 */
import { addDays } from '#/domain/dates'
import { TodoOrderTemplate } from '#/domain/home-table/order-template'
import { Todo, TodoStatus, TodoTime } from '#/domain/home-table/todo'
import { groupBy } from '#/domain/lists'
import type { Documents, Lifetime } from './documents'

export interface TodoSketch {
  icon: string
  title: string
  /** Relative to today: −1 is yesterday. */
  day: number
  done?: boolean
  secret?: boolean
}

export function liveTodos(life: Lifetime, documents: Documents, sketches: TodoSketch[]): Todo[] {
  // The id contains the position in the list, so moving a sketch changes the ids of its
  // neighbours.
  const todos = sketches.map(
    ({ icon, title, day, done, secret }, index) =>
      new Todo({
        ...life.base,
        id: `${life.userUid}-todo-${index}`,
        icon,
        title,
        date: addDays(life.today, day),
        time: [TodoTime.Day],
        status: done ? TodoStatus.success : TodoStatus.empty,
        isSecret: secret ?? false,
        isAlarmEnabled: false,
        isSoundAlarm: false,
        alarmTime: 0,
        category: [],
        reason: '',
        occasion: '',
        longMemo: '',
        shortMemo: '',
        retrospect: '',
      }),
  )
  for (const todo of todos) documents.putTwins(life.path, 'todos', todo.id, todo)
  // Date objects for the same day are distinct, so their text serves as the key. Sketches for days
  // 0, −1 and 0 give two groups, and today's lists to-dos 0 and 2.
  for (const ofDay of groupBy(todos, ({ date }) => String(date)).values()) {
    const orderedIds = ofDay.map(({ id }) => id)
    const order = new TodoOrderTemplate({ ...life.base, date: ofDay[0]!.date, orderedIds })
    documents.put(`${life.path}/todo_order_templates/${order.id}`, order)
  }
  return todos
}
