/*
 * Collects feed pages in local state and publishes the strip composed from them to the home slice.
 * Each page advances the cursor and is merged into the feed, which makes an effect compose the
 * strip again. A flag in the navigation slice requests a restart: it fetches from cursor 0, keeps
 * the people already held, and then calls onRestart.
 */
import equal from 'fast-deep-equal'
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { core } from '#/data/core'
import { composeStrip } from '#/domain/people/peer-lists'
import type { UserProfile } from '#/domain/people/user-profile'
import { reloadFollowings } from '#/features/social/following'
import { inBackground } from '#/platform/background'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { remoteConfigRepository } from '#/services/remote-config'
import { useAppSelector, useAppStore } from '#/store/hooks'
import { peersFeedFetched } from '#/store/slices/home'
import { shouldRefreshPeerListUpdated } from '#/store/slices/navigation'
import { useLoad } from '#/ui/screen/use-load'

/** People who are already in the list keep their position and get the newer profile. */
const merge = (held: UserProfile[], page: UserProfile[]) => [
  ...new Map([...held, ...page].map(user => [user.userUid, user])).values(),
]

/** Loads the feed page by page and updates the list of people in the store. */
export function usePeerFeed(viewer: UserProfile, onRestart: () => void) {
  const store = useAppStore()
  const { dispatch, getState } = store
  const followings = useAppSelector(({ user }) => user.followings)
  const shouldRefresh = useAppSelector(({ navigation }) => navigation.shouldRefreshPeerList)
  const { language } = viewer
  const [feed, setFeed] = useState<UserProfile[]>([])
  const cursor = useRef(0)
  const isFetchingMore = useRef(false)

  // The cursor moves only after both requests succeed, so a failed page is requested again from
  // the same place.
  async function fetchPage(from: number): Promise<void> {
    const page = await core.user.listPeerFeed(from, language)
    const users = await core.user.leaveOutBlockers(page.users)
    cursor.current = page.cursor
    // With A and B held, a page of B and C gives A, B, C, with B's profile taken from the page.
    // The updater form merges into the latest feed even when loads overlap.
    setFeed(held => merge(held, users))
  }

  useEffect(() => inBackground(reloadFollowings(store, viewer.userUid)), [store, viewer.userUid])

  const { status, refresh } = useLoad(language, async () => {
    // Must be read before the next line clears the flag, or onRestart would not run for a
    // requested restart.
    const isRequested = getState().navigation.shouldRefreshPeerList
    dispatch(shouldRefreshPeerListUpdated(false))
    await fetchPage(0)
    if (isRequested) onRestart()
  })
  const restart = useEffectEvent(refresh)
  useEffect(() => {
    // The initial load may already have handled the request.
    if (shouldRefresh && getState().navigation.shouldRefreshPeerList) restart()
  }, [shouldRefresh, getState])

  useEffect(() => {
    const hidden = remoteConfigRepository.getBlacklistUserIds()
    const strip = composeStrip({ viewer, followings, feed, hidden })
    // The deep comparison keeps an equal strip from being dispatched merely because it is a new
    // object.
    if (strip && !equal(strip, getState().home.peersFeed)) dispatch(peersFeedFetched(strip))
  }, [viewer, followings, feed, dispatch, getState])

  return {
    status,
    fetchMore() {
      // A ref blocks a second call at once, while state would change only with the next render. It
      // is released after a failure too, so one failed page does not stop later ones.
      if (isFetchingMore.current) return
      isFetchingMore.current = true
      const fetching = fetchPage(cursor.current).finally(() => {
        isFetchingMore.current = false
      })
      inBackground(fetching.then(() => trackEvent({ eventName: EventNames.fetch_more_peer_list })))
    },
  }
}
