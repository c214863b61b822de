/*
 * Holds the order for the selected day with its load status, and declares the actions that ask for
 * changes to orders. A loaded template passes through `selectedOrderTemplate`, which may keep the
 * held one instead. The change actions carry the user's uid and the ids concerned, not a finished
 * template.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import type { MembersEnd } from '#/data/orders'
import { startOfDay } from '#/domain/dates'
import type { HomeTableItemVariant } from '#/domain/home-table/home-table-item'
import {
  isUnknownOrder,
  type OrderedEntry,
  OrderTemplate,
} from '#/domain/home-table/order-template'
import { request } from '#/store/request'
import { StateStatus } from '#/store/status'

/**
 * Taken once at import, so the placeholder's creation and update times are equal and its date is
 * the start of that same day.
 */
const now = new Date()

const initialState: {
  /** The order of routines and groups on the selected day. */
  selectedOrderTemplate: OrderTemplate
  selectedOrderTemplateStatus: StateStatus
} = {
  selectedOrderTemplate: new OrderTemplate({
    userUid: '',
    orderedIds: [],
    date: startOfDay(now),
    createdAt: now,
    updatedAt: now,
  }),
  selectedOrderTemplateStatus: StateStatus.Empty,
}

const order = createSlice({
  name: 'order',
  initialState,
  reducers: {
    selectedOrderTemplate(state, { payload }: PayloadAction<OrderTemplate>) {
      const held = state.selectedOrderTemplate
      // An order is valid until the next one, so an earlier day's is better than an unknown one.
      const stillHolds = held.userUid === payload.userUid && held.date <= payload.date
      // Say the held order is Monday's. An unknown order for Wednesday leaves it in place, and one
      // for the Sunday before replaces it, because Monday's order does not reach back. A known
      // order, or one of another user, is taken in any case.
      if (!(isUnknownOrder(payload) && stillHolds)) state.selectedOrderTemplate = payload
      // Set even when the payload was not taken, since loading has ended either way.
      state.selectedOrderTemplateStatus = StateStatus.Fulfilled
    },
    serializedSelectedOrderTemplateFetched: request<string>(),
    /** `formerOrderIds` is the order before the change, by default the one in the store. */
    orderChanged: request<{
      userUid: string
      changedOrderIds: OrderedEntry[]
      formerOrderIds?: readonly OrderedEntry[]
    }>(),
    orderAdded: request<{
      userUid: string
      addedOrderIds: string[]
      /**
       * One variant applies to the whole list, so ids of different variants need separate
       * dispatches.
       */
      variant: HomeTableItemVariant
      isFirstOrder?: boolean
    }>(),
    orderRemovedByAllTemplates: request<{ userUid: string; removedOrderIds: string[] }>(),
    orderUngroupedByAllTemplates: request<{ userUid: string; groupId: string; end?: MembersEnd }>(),
    orderUngrouped: request<{ userUid: string; groupId: string; end?: MembersEnd }>(),
    orderDuplicated: request<{
      userUid: string
      copyTargetItemId: string
      copiedItemId: string
    }>(),
  },
})

/**
 * The first action is renamed so that it differs from the state field. Its type is still
 * `order/selectedOrderTemplate`.
 */
export const {
  selectedOrderTemplate: selectedOrderTemplateUpdated,
  serializedSelectedOrderTemplateFetched,
  orderChanged,
  orderAdded,
  orderRemovedByAllTemplates,
  orderUngroupedByAllTemplates,
  orderUngrouped,
  orderDuplicated,
} = order.actions
export const orderReducer = order.reducer
