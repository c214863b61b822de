import { call, put, select } from 'typed-redux-saga'
import { core } from '#/data/core'
import { addDays, formatDateId, startOfDay } from '#/domain/dates'
import { placeCopy } from '#/domain/home-table/order-edits'
import { isUnknownOrder, TodoOrderTemplate } from '#/domain/home-table/order-template'
import { readCachedRecords } from '#/domain/routines/record-lists'
import { kvStorage } from '#/platform/storage'
import { refreshAppWidgets } from '#/services/widget-refresh'
import { SELECTED_TODO_ORDER_TEMPLATE_STORAGE_KEY } from '#/store/cache-keys'
import type { RootState } from '#/store/reducers'
import {
  selectedTodoOrderTemplateUpdated,
  todoOrderAdded,
  todoOrderChanged,
  todoOrderDelayed,
  todoOrderDuplicated,
  todoOrderRemoved,
} from '#/store/slices/todo-order'
import { createTurns } from '#/store/turns'
import { takingEvery, takingLatest } from '#/store/watch'

const getHeldOrder = () => select(({ todoOrder }: RootState) => todoOrder.selectedTodoOrderTemplate)

/** The day's order as the store holds it or else as it is stored; null while nobody can tell. */
function* readOrder(userUid: string, date: Date) {
  const held = yield* getHeldOrder()
  const isHeld = held.userUid === userUid && held.id === formatDateId(date)
  if (isHeld && !isUnknownOrder(held)) return held
  const stored = yield* call(() => core.todoOrderTemplate.get(userUid, date).catch(() => undefined))
  if (stored === undefined) return null
  const now = new Date()
  const [createdAt, updatedAt] = [now, now]
  return (
    stored ??
    new TodoOrderTemplate({ userUid, date: startOfDay(date), orderedIds: [], createdAt, updatedAt })
  )
}

function* setOrder(given: TodoOrderTemplate) {
  const order = given.copyWith({ updatedAt: new Date() })
  core.todoOrderTemplate.set(order)
  const selectedDate = yield* select(({ home }: RootState) => home.selectedDate)
  if (order.id === formatDateId(selectedDate)) yield* put(selectedTodoOrderTemplateUpdated(order))
  refreshAppWidgets()
}

/** Keeps the order of todos, which each day has for itself. */
export function* todoOrderWorker() {
  const inTurn = createTurns()
  const editDay = (userUid: string, date: Date, edit: (ids: string[]) => string[]) =>
    inTurn(formatDateId(date), function* () {
      const order = yield* readOrder(userUid, date)
      // Offline, an order that this phone never saw is better left alone: todos that it does not
      // know come first.
      if (!order) return
      const orderedIds = [...new Set(edit(order.orderedIds))]
      yield* setOrder(order.copyWith({ orderedIds }))
    })

  yield takingLatest([selectedTodoOrderTemplateUpdated], function* cacheOrder() {
    const order = yield* getHeldOrder()
    kvStorage.set(SELECTED_TODO_ORDER_TEMPLATE_STORAGE_KEY, order.serialize())
  })
  yield takingEvery([todoOrderAdded], ({ payload }) => {
    const { userUid, date, orderIds, isFirstOrder } = payload
    return editDay(userUid, date, ids =>
      isFirstOrder ? [...orderIds, ...ids] : [...ids, ...orderIds],
    )
  })
  yield takingEvery([todoOrderRemoved], ({ payload: { userUid, date, orderId } }) =>
    editDay(userUid, date, ids => ids.filter(id => id !== orderId)),
  )
  yield takingEvery([todoOrderDuplicated], ({ payload: { userUid, date, ...copy } }) =>
    editDay(userUid, date, ids => placeCopy(ids, copy).flat()),
  )
  yield takingEvery([todoOrderDelayed], function* ({ payload: { userUid, date, orderId } }) {
    yield* editDay(userUid, date, ids => ids.filter(id => id !== orderId))
    yield* editDay(userUid, addDays(date, 1), ids => [orderId, ...ids])
  })
  yield takingEvery([todoOrderChanged], function* ({ payload: { orderTemplates } }) {
    for (const order of orderTemplates) yield* inTurn(order.id, () => setOrder(order))
  })

  // The home table waits for an order, and the cloud may take long to say that there is none.
  const cached = kvStorage.getString(SELECTED_TODO_ORDER_TEMPLATE_STORAGE_KEY)
  const [known] = readCachedRecords(TodoOrderTemplate, cached ? [cached] : [])
  yield* put(selectedTodoOrderTemplateUpdated(known ?? (yield* getHeldOrder())))
}
