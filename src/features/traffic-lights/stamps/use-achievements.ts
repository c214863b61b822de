/*
 * Brings the person's stamps from the data layer into the store, in two ways. The hook subscribes
 * after a delay and passes on each list it receives, while `fetchAchievements` loads the list once
 * on request. Both do nothing without a user id.
 */
import { useEffect } from 'react'
import { core } from '#/data/core'
import type { AppStore } from '#/store/create-store'
import { useAppDispatch, useAppSelector } from '#/store/hooks'
import { achievementInitialized } from '#/store/slices/achievements'

/** Lets the day's table load first. */
const LOAD_DELAY = 5_000

/** Listens to the person's stamps, which other devices can change too. Used by Home. */
export function useAchievements(): void {
  const dispatch = useAppDispatch()
  const userUid = useAppSelector(({ user }) => user.profile?.userUid)
  useEffect(() => {
    if (!userUid) return
    // Does nothing until the listener exists, so the cleanup can call it at any time.
    let stop = () => {}
    const timer = setTimeout(() => {
      stop = core.achievements.onList(stamps => dispatch(achievementInitialized(stamps)), {
        userUid,
      })
    }, LOAD_DELAY)
    // Before the delay is over, clearing the timer prevents the subscription. Afterwards, `stop`
    // ends it.
    return () => {
      clearTimeout(timer)
      stop()
    }
  }, [dispatch, userUid])
}

export async function fetchAchievements({ dispatch, getState }: AppStore): Promise<void> {
  const userUid = getState().user.profile?.userUid
  if (!userUid) return
  const stamps = await core.achievements.getByUserUid(userUid)
  // The user can change while the request runs. Stamps of the earlier user are then dropped
  // instead of replacing the current ones.
  if (getState().user.profile?.userUid === userUid) dispatch(achievementInitialized(stamps))
}
