import type { PayloadAction } from '@reduxjs/toolkit'

/** An action that does not change the state itself. A worker handles it and dispatches others. */
export const request =
  <Payload = void>() =>
  (_state: unknown, _action: PayloadAction<Payload>): void => {}

/**
 * Saves the fields of an item that differ from the store's copy. As the second argument, forms pass
 * the copy that they opened with, since the store's may be newer.
 */
export const updateRequest = <Item>() => ({
  reducer: (_state: unknown, _action: PayloadAction<Item, string, { before?: Item }>): void => {},
  prepare: (payload: Item, before?: Item) => ({ payload, meta: { before } }),
})

/** Creates reducers that replace one field with their payload. */
export const fieldSetter =
  <State>() =>
  <Field extends keyof State>(field: Field) =>
  (state: State, { payload }: PayloadAction<State[Field]>): void => {
    state[field] = payload
  }

/** Both dates are included. */
export interface WeekQuery {
  userUid: string
  startDate: Date
  finishDate: Date
}
