import { put, select } from 'typed-redux-saga'
import { core } from '#/data/core'
import { addDays, formatDateId, startOfDay } from '#/domain/dates'
import { changeOrder, type OrderChange } from '#/domain/home-table/order-edits'
import { TodoOrderTemplate } from '#/domain/home-table/order-template'
import { readCachedRecords } from '#/domain/routines/record-lists'
import { inBackground } from '#/platform/background'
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
import { takingEvery, takingLatest } from '#/store/watch'

const getHeldOrder = () => select(({ todoOrder }: RootState) => todoOrder.selectedTodoOrderTemplate)

function* editDay({ userUid, date }: { userUid: string; date: Date }, change: OrderChange) {
  inBackground(core.todoOrderTemplate.edit({ userUid, date }, change))
  const selectedDate = yield* select(({ home }: RootState) => home.selectedDate)
  if (formatDateId(date) === formatDateId(selectedDate)) {
    const held = yield* getHeldOrder()
    const isHeld = held.userUid === userUid && held.id === formatDateId(date)
    const orderedIds = changeOrder(isHeld ? held.orderedIds : [], change).flat()
    const [createdAt, updatedAt] = [new Date(), new Date()]
    const order = { userUid, date: startOfDay(date), orderedIds, createdAt, updatedAt }
    yield* put(selectedTodoOrderTemplateUpdated(new TodoOrderTemplate(order)))
  }
  refreshAppWidgets()
}

/** Edits the order of to-dos. Each day has its own. */
export function* todoOrderWorker() {
  yield takingLatest([selectedTodoOrderTemplateUpdated], function* cacheOrder() {
    const order = yield* getHeldOrder()
    kvStorage.set(SELECTED_TODO_ORDER_TEMPLATE_STORAGE_KEY, order.serialize())
  })
  yield takingEvery([todoOrderAdded], ({ payload: { orderIds: ids, isFirstOrder, ...day } }) =>
    editDay(day, { kind: 'add', ids, isFirst: isFirstOrder }),
  )
  yield takingEvery([todoOrderRemoved], ({ payload: { orderId, ...day } }) =>
    editDay(day, { kind: 'remove', ids: [orderId] }),
  )
  yield takingEvery([todoOrderDuplicated], ({ payload: { userUid, date, ...copy } }) =>
    editDay({ userUid, date }, { kind: 'copy', ...copy }),
  )
  yield takingEvery([todoOrderDelayed], function* ({ payload: { userUid, date, orderId } }) {
    const ids = [orderId]
    yield* editDay({ userUid, date }, { kind: 'remove', ids })
    yield* editDay({ userUid, date: addDays(date, 1) }, { kind: 'add', ids, isFirst: true })
  })
  yield takingEvery([todoOrderChanged], function* ({ payload: { userUid, days } }) {
    for (const { date, ...lists } of days)
      yield* editDay({ userUid, date }, { kind: 'arrange', ...lists })
  })

  // Home's table waits for an order, and the cloud can take long to answer that there is none.
  const cached = kvStorage.getString(SELECTED_TODO_ORDER_TEMPLATE_STORAGE_KEY)
  const [known] = readCachedRecords(TodoOrderTemplate, cached ? [cached] : [])
  yield* put(selectedTodoOrderTemplateUpdated(known ?? (yield* getHeldOrder())))
}
