/*
 * Waits five seconds once a user id is known, then asks the data layer for a lost badge. If there
 * is one whose popup has not been shown, it raises the popup flag that `BadgeSummary` reads and
 * dispatches the alert for the achievement tab.
 */
import { useEffect } from 'react'
import { core } from '#/data/core'
import { inBackground } from '#/platform/background'
import { useAppDispatch, useAppSelector } from '#/store/hooks'
import { achievementTabAlertShown } from '#/store/slices/achievements'
import { isBadgeReacquisitionPopupUpdated } from '#/store/slices/badge'

const CHECK_DELAY = 5_000

/** Checks for a lost badge that the person does not know about yet. Used by Home. */
export function useBadge(): void {
  const dispatch = useAppDispatch()
  const userUid = useAppSelector(({ user }) => user.profile?.userUid)
  useEffect(() => {
    if (!userUid) return
    const findLostBadge = async () => {
      const lost = await core.badge.getDemotionBadge(userUid)
      if (!lost || lost.isReacquisitionPopupShown) return
      dispatch(isBadgeReacquisitionPopupUpdated(true))
      dispatch(achievementTabAlertShown())
    }
    const timer = setTimeout(() => inBackground(findLostBadge(), 'findLostBadge'), CHECK_DELAY)
    // If the user changes or Home unmounts before the delay is over, the check for the old user id
    // does not start.
    return () => clearTimeout(timer)
  }, [dispatch, userUid])
}
