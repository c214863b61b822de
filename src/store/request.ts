import type { PayloadAction } from '@reduxjs/toolkit'

/**
 * An action of a slice that changes no state by itself: a worker takes it and answers with
 * further actions.
 */
export const request =
  <Payload = void>() =>
  (_state: unknown, _action: PayloadAction<Payload>): void => {}

/** What a worker is asked to load: one user's items of a span of days, both ends included. */
export interface WeekQuery {
  userUid: string
  startDate: Date
  finishDate: Date
}
