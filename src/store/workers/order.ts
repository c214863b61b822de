import type { ActionCreatorWithPayload } from '@reduxjs/toolkit'
import equal from 'fast-deep-equal'
import { call, put, select, spawn } from 'typed-redux-saga'
import { whenConfirmed } from '#/data/answers'
import { core } from '#/data/core'
import { firstDay } from '#/domain/dates'
import {
  placeCopy,
  removeFromOrder,
  ungroup,
  withoutRepeats,
} from '#/domain/home-table/order-edits'
import {
  isPlaceholder,
  isUnknownOrder,
  type OrderedEntry,
  OrderTemplate,
} from '#/domain/home-table/order-template'
import { inBackground } from '#/platform/background'
import { kvStorage } from '#/platform/storage'
import { refreshAppWidgets } from '#/services/widget-refresh'
import { SELECTED_ORDER_TEMPLATE_STORAGE_KEY } from '#/store/cache-keys'
import type { RootState } from '#/store/reducers'
import { refreshingHomeData } from '#/store/slices/home'
import {
  orderAdded,
  orderChanged,
  orderDuplicated,
  orderRemovedByAllTemplates,
  orderRemovedBySelectedTemplate,
  orderUngrouped,
  orderUngroupedByAllTemplates,
  selectedOrderTemplateUpdated,
  serializedSelectedOrderTemplateFetched,
} from '#/store/slices/order'
import { createTurns } from '#/store/turns'
import { takingEvery, takingLatest } from '#/store/watch'

type Edit = (entries: readonly OrderedEntry[]) => OrderedEntry[]

/** The store holds the order of the selected day. From today on that is today's. */
const holdsTodaysOrder = ({ home }: RootState): boolean => home.selectedDate >= home.currentDate

/** An order that the phone has never seen is waited for: an edit of nothing would replace it. */
function* readTodaysOrder(userUid: string) {
  const state = yield* select((root: RootState) => root)
  const held = state.order.selectedOrderTemplate
  const isKnown = held.userUid === userUid && !isUnknownOrder(held)
  if (isKnown && holdsTodaysOrder(state)) return held.orderedIds
  const ask = () => core.orderTemplate.listLatestByDate(userUid, state.home.currentDate)
  const answer = yield* call(ask)
  const isTold = answer.isConfirmed || answer.length > 0
  const [stored] = isTold ? answer : yield* call(() => whenConfirmed(ask))
  return stored?.orderedIds ?? []
}

/** A phone whose date ran ahead leaves orders that would outrank today's tomorrow. */
function* deleteLaterOrders(userUid: string, today: Date) {
  const later = yield* call(() => core.orderTemplate.getLaterByDate(userUid, today))
  inBackground(core.orderTemplate.bulkDelete(later))
}

function* setTodaysOrder(userUid: string, orderedIds: readonly OrderedEntry[]) {
  const state = yield* select((root: RootState) => root)
  const { currentDate } = state.home
  const now = new Date()
  const order = new OrderTemplate({
    userUid,
    orderedIds: withoutRepeats(orderedIds),
    date: currentDate,
    createdAt: now,
    updatedAt: now,
  })
  core.orderTemplate.set(order)
  if (holdsTodaysOrder(state)) yield* put(selectedOrderTemplateUpdated(order))
  yield* spawn(deleteLaterOrders, userUid, currentDate)
}

function* editTodaysOrder(userUid: string, edit: Edit) {
  yield* setTodaysOrder(userUid, edit(yield* readTodaysOrder(userUid)))
}

/** Past days keep their own orders, so what concerns them too is edited in each. */
function* editStoredOrders(userUid: string, edit: Edit, after: Date) {
  const stored = yield* call(() => core.orderTemplate.getLaterByDate(userUid, after))
  const updatedAt = new Date()
  const edited = stored.flatMap(order => {
    const orderedIds = withoutRepeats(edit(order.orderedIds))
    return equal(orderedIds, order.orderedIds) ? [] : [order.copyWith({ orderedIds, updatedAt })]
  })
  inBackground(core.orderTemplate.bulkSet(edited))
}

function* editAllOrders(userUid: string, edit: Edit) {
  const held = yield* select(({ order }: RootState) => order.selectedOrderTemplate)
  if (held.userUid === userUid && !isPlaceholder(held)) {
    const orderedIds = edit(held.orderedIds)
    const updatedAt = new Date()
    yield* put(selectedOrderTemplateUpdated(held.copyWith({ orderedIds, updatedAt })))
  }
  yield* editStoredOrders(userUid, edit, firstDay())
}

/** A copy can begin on a past day: it then stands behind its original from that day on. */
function* addCopy({ userUid, startDate, ...copy }: ReturnType<typeof orderDuplicated>['payload']) {
  const place: Edit = entries => placeCopy(entries, copy)
  yield* editTodaysOrder(userUid, place)
  const today = yield* select(({ home }: RootState) => home.currentDate)
  if (startDate >= today) return
  const first = yield* call(() => core.orderTemplate.getLatestByDate(userUid, startDate))
  if (first)
    core.orderTemplate.set(first.copyWith({ date: startDate, orderedIds: place(first.orderedIds) }))
  yield* editStoredOrders(userUid, place, startDate)
}

/** Keeps the order of routines and groups: each day's order holds until a later one. */
export function* orderWorker() {
  const inTurn = createTurns()
  const editing = <Payload extends { userUid: string }>(
    creator: ActionCreatorWithPayload<Payload, string>,
    edit: (payload: Payload) => Generator<unknown, void, unknown>,
  ) =>
    takingEvery([creator], ({ payload }: { payload: Payload }) =>
      inTurn(payload.userUid, function* () {
        yield* edit(payload)
        refreshAppWidgets()
      }),
    )

  yield takingLatest([selectedOrderTemplateUpdated], function* () {
    const held = yield* select(({ order }: RootState) => order.selectedOrderTemplate)
    // The app opens on today, so a past day's order is none to begin with.
    if (!isUnknownOrder(held) && (yield* select(holdsTodaysOrder)))
      kvStorage.set(SELECTED_ORDER_TEMPLATE_STORAGE_KEY, held.serialize())
  })
  yield takingLatest([serializedSelectedOrderTemplateFetched], function* ({ payload }) {
    yield* put(selectedOrderTemplateUpdated(OrderTemplate.deserialize(payload)))
  })

  yield editing(orderChanged, function* ({ userUid, changedOrderIds }) {
    yield* setTodaysOrder(userUid, changedOrderIds)
    yield* put(refreshingHomeData())
  })
  yield editing(orderAdded, function* ({ userUid, addedOrderIds }) {
    yield* editTodaysOrder(userUid, entries => [...entries, ...addedOrderIds])
  })
  yield editing(orderRemovedByAllTemplates, function* ({ userUid, removedOrderIds }) {
    yield* editAllOrders(userUid, entries => removeFromOrder(entries, removedOrderIds))
  })
  yield editing(orderUngroupedByAllTemplates, function* ({ userUid, groupId }) {
    yield* editAllOrders(userUid, entries => ungroup(entries, groupId))
  })
  yield editing(orderRemovedBySelectedTemplate, function* ({ userUid, removedOrderIds }) {
    yield* editTodaysOrder(userUid, entries => removeFromOrder(entries, removedOrderIds))
    yield* put(refreshingHomeData())
  })
  yield editing(orderUngrouped, function* ({ userUid, groupId }) {
    yield* editTodaysOrder(userUid, entries => ungroup(entries, groupId))
    yield* put(refreshingHomeData())
  })
  yield editing(orderDuplicated, addCopy)
}
