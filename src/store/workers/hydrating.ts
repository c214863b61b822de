import type { ActionCreatorWithPayload } from '@reduxjs/toolkit'
import { put } from 'typed-redux-saga'
import type { RecordKind } from '#/domain/record'
import { deserializeList } from '#/store/cache-text'
import { takingLatest } from '#/store/watch'

/** Takes up a list as it was kept on the phone. */
export const hydrating = <Item>(
  serialized: ActionCreatorWithPayload<string, string>,
  Kind: RecordKind<Item>,
  fetched: ActionCreatorWithPayload<Item[], string>,
) =>
  takingLatest([serialized], function* hydrate({ payload }) {
    yield* put(fetched(deserializeList(Kind, payload)))
  })
