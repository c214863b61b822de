import { createAction, createSlice, type PayloadAction } from '@reduxjs/toolkit'
import type { Todo } from '#/domain/home-table/todo'
import type { Bookkeeping } from '#/domain/last-edits'
import type { RecordValues } from '#/domain/record'
import { request, updateRequest, type WeekQuery } from '#/store/request'
import { keepEqual, StateStatus } from '#/store/status'

type Result = 'status' | 'longMemo' | 'shortMemo' | 'retrospect'

/** A new to-do, without the fields that record its result. */
export type CreateTodoPayload = Omit<RecordValues<typeof Todo.fields>, Result | Bookkeeping> & {
  id: string
  status?: Todo['status']
  /** Puts the new to-do at the front of its day's order. */
  isFirstOrder?: boolean
}

const initialState: { todos: Todo[]; todosStatus: StateStatus } = {
  todos: [],
  todosStatus: StateStatus.Empty,
}

const todo = createSlice({
  name: 'todo',
  initialState,
  reducers: {
    todosFetched(state, { payload }: PayloadAction<Todo[]>) {
      state.todos = keepEqual(state.todos, payload)
      state.todosStatus = StateStatus.Fulfilled
    },
    serializedTodosFetched: request<string>(),
    todoCreated: request<CreateTodoPayload>(),
    todoUpdated: updateRequest<Todo>(),
    /** These three take the to-do's id. `todoRemoved` removes its tick, not the to-do. */
    todoSucceed: request<string>(),
    todoRemoved: request<string>(),
    todoDelayed: request<string>(),
    todoDeleted: request<Todo>(),
    todoDuplicated: request<{ createTodoPayload: CreateTodoPayload; copyTargetItemId: string }>(),
  },
})

export const fetchingTodos = createAction<WeekQuery>('todos/fetchingTodos')
export const {
  todosFetched,
  serializedTodosFetched,
  todoCreated,
  todoUpdated,
  todoSucceed,
  todoRemoved,
  todoDelayed,
  todoDeleted,
  todoDuplicated,
} = todo.actions
export const todoReducer = todo.reducer
