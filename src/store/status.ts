import { isDraft, original } from '@reduxjs/toolkit'
import equal from 'fast-deep-equal'

export enum StateStatus {
  Empty = 0,
  Pending = 1,
  Fulfilled = 2,
}

/** Also true for `Empty`, since a value that was never requested is not ready either. */
export const isLoading = (status: StateStatus): boolean => status !== StateStatus.Fulfilled

/** Returns the old value if the new one is equal, so that nothing renders again. */
export const keepEqual = <Value>(held: Value, next: Value): Value =>
  equal(isDraft(held) ? original(held as object) : held, next) ? held : next
