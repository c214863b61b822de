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

/** An action creator made by `createSlice` or `createAction`. */
export interface ActionCreator {
  // biome-ignore lint/suspicious/noExplicitAny: creators take payloads of every type
  (...payload: any[]): { type: string; payload: any }
  type: string
}

type Handler<Creator extends ActionCreator> = (
  action: ReturnType<Creator>,
) => Generator<unknown, void, unknown>

const typesOf = (creators: readonly ActionCreator[]): string[] => creators.map(({ type }) => type)

/** Reports the error if a handler fails. Its watcher keeps running. */
const guarded = <Creator extends ActionCreator>(handler: Handler<Creator>) =>
  function* guardedHandler(action: ReturnType<Creator>) {
    try {
      yield call(handler, action)
    } catch (error) {
      reportError(error, 'SagaError')
    }
  }

/** Handles every action to the end. Handlers can overlap. */
export const takingEvery = <Creator extends ActionCreator>(
  creators: readonly Creator[],
  handler: Handler<Creator>,
): ForkEffect => takeEvery(typesOf(creators), guarded(handler))

/** A new action cancels the handler that is still running for the previous one. */
export const takingLatest = <Creator extends ActionCreator>(
  creators: readonly Creator[],
  handler: Handler<Creator>,
): ForkEffect => takeLatest(typesOf(creators), guarded(handler))

/** Like `takingLatest`, but an action cancels only a handler with the same key. */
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

/** Runs at most once per interval. The last action during an interval is handled after it. */
export const throttling = <Creator extends ActionCreator>(
  milliseconds: number,
  creators: readonly Creator[],
  handler: Handler<Creator>,
): ForkEffect => throttle(milliseconds, typesOf(creators), guarded(handler))
