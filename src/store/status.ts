import { isDraft, original } from '@reduxjs/toolkit'
import equal from 'fast-deep-equal'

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
