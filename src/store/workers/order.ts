import type { ActionCreatorWithPayload } from '@reduxjs/toolkit'
import { call, put, select } from 'typed-redux-saga'
import { core } from '#/data/core'
import type { MembersEnd } from '#/data/orders'
import { firstDay } from '#/domain/dates'
import { changeOrder, type OrderChange } from '#/domain/home-table/order-edits'
import {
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
  orderUngrouped,
  orderUngroupedByAllTemplates,
  selectedOrderTemplateUpdated,
  serializedSelectedOrderTemplateFetched,
} from '#/store/slices/order'
import { takingEvery, takingLatest } from '#/store/watch'

interface Edit {
  change: OrderChange
  /** The first day that changes, by default today. */
  from?: Date
  end?: MembersEnd
}

/** Edits the order of routines and groups. An order is valid until the next one. */
export function* orderWorker() {
  const editing = <Payload extends { userUid: string }>(
    creator: ActionCreatorWithPayload<Payload, string>,
    toEdit: (payload: Payload, orderedIds: OrderedEntry[]) => Edit,
  ) =>
    takingEvery([creator], function* ({ payload }: { payload: Payload }) {
      const { userUid } = payload
      const { home, order } = yield* select((state: RootState) => state)
      const { selectedDate: date, currentDate } = home
      const times = { createdAt: new Date(), updatedAt: new Date() }
      const held =
        order.selectedOrderTemplate.userUid === userUid
          ? order.selectedOrderTemplate
          : new OrderTemplate({ userUid, date, orderedIds: [], ...times })
      const { change, from = currentDate, end } = toEdit(payload, held.orderedIds)
      const stored = core.orderTemplate.edit({ userUid, date: from }, change, end)
      inBackground(stored)
      const orderedIds = changeOrder(held.orderedIds, change)
      const { updatedAt } = times
      if (date >= from)
        yield* put(selectedOrderTemplateUpdated(held.copyWith({ orderedIds, updatedAt })))
      refreshAppWidgets()
      if (!end) return
      // Shows routines again that had already left the group on another device.
      yield* call(() => stored)
      yield* put(refreshingHomeData())
    })

  yield takingLatest([selectedOrderTemplateUpdated], function* () {
    const { order, home } = yield* select((state: RootState) => state)
    // The app starts on today, so orders of past days are not cached.
    if (!isUnknownOrder(order.selectedOrderTemplate) && home.selectedDate >= home.currentDate)
      kvStorage.set(SELECTED_ORDER_TEMPLATE_STORAGE_KEY, order.selectedOrderTemplate.serialize())
  })
  yield takingLatest([serializedSelectedOrderTemplateFetched], function* ({ payload }) {
    yield* put(selectedOrderTemplateUpdated(OrderTemplate.deserialize(payload)))
  })

  yield editing(orderChanged, ({ changedOrderIds: after, formerOrderIds }, held) => ({
    change: { kind: 'arrange', before: formerOrderIds ?? held, after },
  }))
  yield editing(orderAdded, ({ addedOrderIds: ids }) => ({ change: { kind: 'add', ids } }))
  yield editing(orderRemovedByAllTemplates, ({ removedOrderIds: ids }) => ({
    change: { kind: 'remove', ids },
    from: firstDay(),
  }))
  yield editing(orderUngroupedByAllTemplates, ({ groupId, end }) => ({
    change: { kind: 'ungroup', groupId },
    from: firstDay(),
    end,
  }))
  yield editing(orderUngrouped, ({ groupId, end }) => ({
    change: { kind: 'ungroup', groupId },
    end,
  }))
  yield editing(orderDuplicated, ({ copyTargetItemId, copiedItemId }) => ({
    change: { kind: 'copy', copyTargetItemId, copiedItemId },
  }))
  yield takingEvery([orderChanged, orderUngrouped], function* reload() {
    yield* put(refreshingHomeData())
  })
}
