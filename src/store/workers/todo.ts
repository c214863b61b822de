import { put, select, spawn } from 'typed-redux-saga'
import { core } from '#/data/core'
import { listPeriodTodos } from '#/data/period-lists'
import { addDays } from '#/domain/dates'
import { HomeTableItemInfo } from '#/domain/home-table/home-table-item'
import { Todo, TodoStatus } from '#/domain/home-table/todo'
import { applyWithMemos, TODO_MEMOS } from '#/domain/memo-fields'
import { inBackground } from '#/platform/background'
import { kvStorage } from '#/platform/storage'
import { refreshAppWidgets } from '#/services/widget-refresh'
import { TODOS_STORAGE_KEY } from '#/store/cache-keys'
import { deserializeList, serializeList } from '#/store/cache-text'
import { LocalChanges } from '#/store/local-changes'
import type { RootState } from '#/store/reducers'
import { homeTableInfoUpdated } from '#/store/slices/home'
import {
  type CreateTodoPayload,
  fetchingTodos,
  serializedTodosFetched,
  todoCreated,
  todoDelayed,
  todoDeleted,
  todoDuplicated,
  todoRemoved,
  todoSucceed,
  todosFetched,
  todoUpdated,
} from '#/store/slices/todo'
import {
  todoOrderAdded,
  todoOrderDelayed,
  todoOrderDuplicated,
  todoOrderRemoved,
} from '#/store/slices/todo-order'
import { takingEvery, takingLatest } from '#/store/watch'
import { isInWeek, isNearWeek, isTodayNear } from '#/store/week/dates'
import { loadWeekList } from '#/store/week/load-list'
import { noteFirstDay } from './first-day'
import { askInAppReviewOnSuccess } from './in-app-review'
import { reloadIfGone, reloadIfRefused } from './reload-if-gone'

function newTodo({ isFirstOrder, status, ...fields }: CreateTodoPayload): Todo {
  const now = new Date()
  return new Todo({
    ...fields,
    status: status ?? TodoStatus.empty,
    longMemo: '',
    shortMemo: '',
    retrospect: '',
    createdAt: now,
    updatedAt: now,
  })
}

/** Loads and edits the to-dos of the visible week and the weeks around it. */
export function* todoWorker() {
  const changes = new LocalChanges<Todo>(todo => todo.id)

  const getTodos = () => select(({ todo }: RootState) => todo.todos)

  function* add(todo: Todo) {
    changes.note(todo.id)
    yield* put(todosFetched([...(yield* getTodos()), todo]))
    yield* spawn(reloadIfRefused, core.todo.set(todo))
    refreshAppWidgets()
  }

  /** Does nothing if the store lacks the to-do. */
  function* updateById(
    id: string,
    changed: (todo: Todo) => Partial<Pick<Todo, 'status' | 'date'>>,
  ) {
    const todo = (yield* getTodos()).find(held => held.id === id)
    if (todo) yield* put(todoUpdated(todo.copyWith(changed(todo)), todo))
    return todo
  }

  yield takingLatest([fetchingTodos], function* ({ payload: week }) {
    const { userUid, startDate: dateGte, finishDate: dateLte } = week
    const bounds = { userUid, dateGte, dateLte }
    changes.loadBegins()
    yield* loadWeekList<Todo>({
      week,
      part: 'todos',
      ask: read => core.todo.list(bounds, read),
      askUncached: () => listPeriodTodos(bounds),
      *take(answer) {
        const todos = changes.merge(yield* getTodos(), answer, isInWeek(week))
        yield* put(todosFetched(todos.filter(isNearWeek(dateGte))))
      },
    })
  })
  yield takingEvery([todosFetched], function* () {
    const todos = yield* getTodos()
    if (yield* select(isTodayNear)) kvStorage.set(TODOS_STORAGE_KEY, serializeList(todos))
  })
  yield takingLatest([serializedTodosFetched], function* ({ payload }) {
    const todos = deserializeList(Todo, payload)
    const profile = yield* select(({ user }: RootState) => user.profile)
    yield* put(todosFetched(profile ? core.todo.withEdits(todos, profile) : todos))
  })

  yield takingEvery([todoCreated], function* ({ payload }) {
    const { id, userUid, date, isFirstOrder } = payload
    yield* put(todoOrderAdded({ userUid, date, orderIds: [id], isFirstOrder }))
    yield* add(newTodo(payload))
  })
  yield takingEvery([todoSucceed], function* ({ payload }) {
    yield* updateById(payload, () => ({ status: TodoStatus.success }))
  })
  yield takingEvery([todoRemoved], function* ({ payload }) {
    yield* updateById(payload, () => ({ status: TodoStatus.empty }))
  })
  yield takingEvery([todoUpdated], function* ({ payload, meta }) {
    const current = (yield* getTodos()).find(({ id }) => id === payload.id)
    const before = meta.before ?? current ?? payload
    const written = core.todo.edit(before, payload, TODO_MEMOS)
    const todo = current ? applyWithMemos(current, before, payload, TODO_MEMOS) : payload
    if (current) changes.note(todo.id)
    yield* put(homeTableInfoUpdated({ nextInfo: HomeTableItemInfo.fromTodo(todo) }))
    const todos = (yield* getTodos()).map(held => (held.id === todo.id ? todo : held))
    yield* put(todosFetched(todos))
    yield* spawn(reloadIfGone, [written])
    if (todo.status === TodoStatus.success) yield* noteFirstDay(todo)
    refreshAppWidgets()
    yield* spawn(askInAppReviewOnSuccess, todo)
  })
  yield takingEvery([todoDeleted], function* ({ payload: todo }) {
    changes.note(todo.id)
    yield* put(todosFetched((yield* getTodos()).filter(({ id }) => id !== todo.id)))
    inBackground(core.todo.delete(todo))
    yield* put(todoOrderRemoved({ userUid: todo.userUid, date: todo.date, orderId: todo.id }))
    refreshAppWidgets()
  })
  yield takingEvery([todoDelayed], function* ({ payload: id }) {
    const todo = yield* updateById(id, ({ date }) => ({ date: addDays(date, 1) }))
    if (todo) yield* put(todoOrderDelayed({ userUid: todo.userUid, orderId: id, date: todo.date }))
  })
  yield takingEvery([todoDuplicated], function* ({ payload }) {
    const { createTodoPayload, copyTargetItemId } = payload
    const copy = newTodo({ ...createTodoPayload, status: undefined })
    const { id: copiedItemId, userUid, date } = copy
    yield* put(todoOrderDuplicated({ userUid, copyTargetItemId, copiedItemId, date }))
    yield* add(copy)
  })
}
