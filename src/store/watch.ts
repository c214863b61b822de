import type { Task } from 'redux-saga'
import {
  call,
  cancel,
  type ForkEffect,
  fork,
  take,
  takeEvery,
  takeLatest,
  throttle,
} from 'redux-saga/effects'
import { reportError } from '#/platform/diagnostics'

/** The creators of the store's actions, as `createSlice` and `createAction` make them. */
export interface ActionCreator {
  // biome-ignore lint/suspicious/noExplicitAny: creators take payloads of every type
  (...payload: any[]): { type: string; payload: any }
  type: string
}

type Handler<Creator extends ActionCreator> = (
  action: ReturnType<Creator>,
) => Generator<unknown, void, unknown>

const typesOf = (creators: readonly ActionCreator[]): string[] => creators.map(({ type }) => type)

/** A handler that fails is reported and ends; its watcher goes on taking actions. */
const guarded = <Creator extends ActionCreator>(handler: Handler<Creator>) =>
  function* guardedHandler(action: ReturnType<Creator>) {
    try {
      yield call(handler, action)
    } catch (error) {
      reportError(error, 'SagaError')
    }
  }

/** Every action is handled in full; handlings may overlap. */
export const takingEvery = <Creator extends ActionCreator>(
  creators: readonly Creator[],
  handler: Handler<Creator>,
): ForkEffect => takeEvery(typesOf(creators), guarded(handler))

/** A newer action cancels what is left of the older one's handling. */
export const takingLatest = <Creator extends ActionCreator>(
  creators: readonly Creator[],
  handler: Handler<Creator>,
): ForkEffect => takeLatest(typesOf(creators), guarded(handler))

/** The same for each thing by itself: an action only cancels the handling of one with its key. */
export const takingLatestOfEach = <Creator extends ActionCreator>(
  creators: readonly Creator[],
  keyOf: (action: ReturnType<Creator>) => string,
  handler: Handler<Creator>,
): ForkEffect =>
  fork(function* takeLatestOfEach() {
    const tasks = new Map<string, Task>()
    while (true) {
      const action: ReturnType<Creator> = yield take(typesOf(creators))
      const previous = tasks.get(keyOf(action))
      if (previous) yield cancel(previous)
      tasks.set(keyOf(action), yield fork(guarded(handler), action))
    }
  })

/** One handling per span; of the actions that come meanwhile the last is handled after it. */
export const throttling = <Creator extends ActionCreator>(
  milliseconds: number,
  creators: readonly Creator[],
  handler: Handler<Creator>,
): ForkEffect => throttle(milliseconds, typesOf(creators), guarded(handler))
