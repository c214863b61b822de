/*
 * Holds the to-do order of the selected day and declares the requests that change an order. Those
 * requests carry the user and the date themselves, so they can concern a day other than the
 * selected one. An order that arrives for the selected day goes through a check that keeps a known
 * order from being lost to an unknown one.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import { startOfDay } from '#/domain/dates'
import { isUnknownOrder, TodoOrderTemplate } from '#/domain/home-table/order-template'
import { request } from '#/store/request'
import { StateStatus } from '#/store/status'

/** "true" in the key-value store if new to-dos come first. */
export const TODO_FIRST_ORDER_STORAGE_KEY = 'todoFirstOrder'

/**
 * Taken once when the module is loaded, so the placeholder order below keeps that day even if the
 * app stays open past midnight.
 */
const now = new Date()

const initialState: {
  /** The to-do order of the selected day. */
  selectedTodoOrderTemplate: TodoOrderTemplate
  selectedTodoOrderTemplateStatus: StateStatus
} = {
  selectedTodoOrderTemplate: new TodoOrderTemplate({
    userUid: '',
    orderedIds: [],
    date: startOfDay(now),
    createdAt: now,
    updatedAt: now,
  }),
  selectedTodoOrderTemplateStatus: StateStatus.Empty,
}

const todoOrder = createSlice({
  name: 'order',
  initialState,
  reducers: {
    selectedTodoOrderTemplate(state, { payload }: PayloadAction<TodoOrderTemplate>) {
      const { userUid, id } = state.selectedTodoOrderTemplate
      // The user is compared as well as the id, so that an order held for one user is not kept for
      // another.
      const isSameDay = userUid === payload.userUid && id === payload.id
      // An unknown order for the same user and day says nothing new, so the held one stays: [a, b]
      // is still [a, b] afterwards. For another day or user even an unknown order is taken over,
      // since otherwise the previous day's order would be shown. The status becomes `Fulfilled`
      // either way.
      if (!(isUnknownOrder(payload) && isSameDay)) state.selectedTodoOrderTemplate = payload
      state.selectedTodoOrderTemplateStatus = StateStatus.Fulfilled
    },
    todoOrderAdded: request<{
      userUid: string
      date: Date
      orderIds: string[]
      isFirstOrder?: boolean
    }>(),
    todoOrderRemoved: request<{ userUid: string; date: Date; orderId: string }>(),
    todoOrderDuplicated: request<{
      userUid: string
      copyTargetItemId: string
      copiedItemId: string
      date: Date
    }>(),
    /** `date` is the to-do's day before the delay. */
    todoOrderDelayed: request<{ userUid: string; orderId: string; date: Date }>(),
    /** The order of each edited day, before and after the edit. */
    todoOrderChanged: request<{
      userUid: string
      days: { date: Date; before: string[]; after: string[] }[]
    }>(),
  },
})

/**
 * Inside the slice the action shares its name with the state field; importers get it with the
 * suffix `Updated`.
 */
export const {
  selectedTodoOrderTemplate: selectedTodoOrderTemplateUpdated,
  todoOrderAdded,
  todoOrderRemoved,
  todoOrderDuplicated,
  todoOrderDelayed,
  todoOrderChanged,
} = todoOrder.actions
export const todoOrderReducer = todoOrder.reducer
