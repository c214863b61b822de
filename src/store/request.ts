import type { PayloadAction } from '@reduxjs/toolkit'

/**
 * An action of a slice that changes no state by itself: a worker takes it and answers with
 * further actions.
 */
export const request =
  <Payload = void>() =>
  (_state: unknown, _action: PayloadAction<Payload>): void => {}

/**
 * A request to store a changed item; only what differs from the store's copy is written. A form,
 * whose copy may be older than the store's by now, gives that copy as the second argument.
 */
export const updateRequest = <Item>() => ({
  reducer: (_state: unknown, _action: PayloadAction<Item, string, { before?: Item }>): void => {},
  prepare: (payload: Item, before?: Item) => ({ payload, meta: { before } }),
})

/** Makes the reducers of a slice that put their payload in the place of one field. */
export const fieldSetter =
  <State>() =>
  <Field extends keyof State>(field: Field) =>
  (state: State, { payload }: PayloadAction<State[Field]>): void => {
    state[field] = payload
  }

/** What a worker is asked to load: one user's items of a span of days, both ends included. */
export interface WeekQuery {
  userUid: string
  startDate: Date
  finishDate: Date
}
