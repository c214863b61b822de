import { isDraft, original } from '@reduxjs/toolkit'
import equal from 'fast-deep-equal'
import {
  isPlaceholder,
  isUnknownOrder,
  type OrderTemplate,
  type TodoOrderTemplate,
} from '#/domain/home-table/order-template'

/** How far a value held in the store is loaded. */
export enum StateStatus {
  Empty = 0,
  Pending = 1,
  Fulfilled = 2,
}

/** Also true for `Empty`: an input that nobody has asked for yet is not ready either. */
export const isLoading = (status: StateStatus): boolean => status !== StateStatus.Fulfilled

/** The held value when the next one brings nothing new, so that nobody redraws for it. */
export const keepEqual = <Value>(held: Value, next: Value): Value =>
  equal(isDraft(held) ? original(held as object) : held, next) ? held : next

/**
 * The held order, unless the other is as new: listeners still tell earlier writes of our own. That
 * the cloud has none always counts; that the phone knows none, only for another day.
 */
export function keepNewer<Order extends OrderTemplate | TodoOrderTemplate>(
  held: Order,
  next: Order,
) {
  if (held.userUid !== next.userUid || held.id !== next.id) return next
  if (isPlaceholder(next)) return isUnknownOrder(next) ? held : next
  return held.updatedAt > next.updatedAt ? held : next
}
