import { useEffect, useEffectEvent } from 'react'
import { Badge } from '#/domain/lights/badge-levels'
import { isToCount, raiseDiaryCounts } from '#/domain/lights/diary-count'
import { inBackground } from '#/platform/background'
import { editDiary } from '#/store/edit-diary'
import { useAppSelector, useAppStore } from '#/store/hooks'
import { userProfileFetched } from '#/store/slices/user'
import { congratulateOnBadge } from './congratulation-badge-modal'

const COUNT_DELAY = 300

/** Counts the written diaries, which earn the diary badge. Used by Home. */
export function useAccRetrospectSuccessCount(): void {
  const store = useAppStore()
  // These diaries come from the listener. The store's cache of the displayed week can be stale.
  const diaries = useAppSelector(({ dailyRetrospect }) => dailyRetrospect.rawDailyRetrospects)
  const userUid = useAppSelector(({ user }) => user.profile?.userUid)

  const countDiaries = useEffectEvent(() => {
    const { profile } = store.getState().user
    const updatedAt = new Date()
    const written = (diaries ?? []).filter(
      diary => diary.userUid === userUid && isToCount(diary, updatedAt),
    )
    if (!profile || written.length === 0) return
    for (const before of written) {
      const after = before.copyWith({ isAppliedInRetrospectCount: true, updatedAt })
      inBackground(editDiary(store, { before, after }))
    }
    const counts = raiseDiaryCounts(profile, written.length, updatedAt)
    if (!counts) return
    store.dispatch(userProfileFetched(profile.copyWith(counts)))
    congratulateOnBadge(Badge.retrospect, counts.accRetrospectSuccessCount)
  })

  // biome-ignore lint/correctness/useExhaustiveDependencies: runs whenever the diaries change
  useEffect(() => {
    const timer = setTimeout(() => countDiaries(), COUNT_DELAY)
    return () => clearTimeout(timer)
  }, [diaries, userUid])
}
