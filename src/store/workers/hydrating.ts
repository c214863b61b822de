/*
 * Builds a watcher that turns cached text back into records of one kind and dispatches them as a
 * whole list.
 */
import type { ActionCreatorWithPayload } from '@reduxjs/toolkit'
import { put } from 'typed-redux-saga'
import type { RecordKind } from '#/domain/record'
import { deserializeList } from '#/store/cache-text'
import { takingLatest } from '#/store/watch'

/** Restores a list from the cache. */
export const hydrating = <Item>(
  serialized: ActionCreatorWithPayload<string, string>,
  Kind: RecordKind<Item>,
  fetched: ActionCreatorWithPayload<Item[], string>,
) =>
  takingLatest([serialized], function* hydrate({ payload }) {
    // If deserializing throws, `fetched` is not dispatched.
    yield* put(fetched(deserializeList(Kind, payload)))
  })
