import { select } from 'typed-redux-saga'
import { UserProfile } from '#/domain/people/user-profile'
import { kvStorage } from '#/platform/storage'
import { PEER_LIST_FEED_STORAGE_KEY } from '#/store/cache-keys'
import { serializeList } from '#/store/cache-text'
import type { RootState } from '#/store/reducers'
import { peersFeedFetched, serializedPeersFeedFetched } from '#/store/slices/home'
import { takingLatest } from '#/store/watch'
import { watchCachedWeeks } from '#/store/week/restore-and-prefetch'
import { watchWeek } from '#/store/week/when-to-load'
import { hydrating } from '#/store/workers/hydrating'
import { watchNewItems } from './new-items'
import { watchRecording } from './recording'
import { watchFirstTable, watchTable } from './table'

function* watchPeersFeed() {
  yield hydrating(serializedPeersFeedFetched, UserProfile, peersFeedFetched)
  yield takingLatest([peersFeedFetched], function* cache() {
    const peers = yield* select(({ home }: RootState) => home.peersFeed)
    if (peers.length > 0) kvStorage.set(PEER_LIST_FEED_STORAGE_KEY, serializeList(peers))
  })
}

/** Keeps Home up to date with the store, and records the taps on its table. */
export function* homeWorker() {
  yield* watchCachedWeeks()
  yield* watchWeek()
  yield* watchTable()
  yield* watchFirstTable()
  yield* watchPeersFeed()
  yield* watchRecording()
  yield* watchNewItems()
}
