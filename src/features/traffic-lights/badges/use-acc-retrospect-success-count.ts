import { useEffect, useEffectEvent } from 'react'
import { core } from '#/data/core'
import { Badge } from '#/domain/lights/badge-levels'
import { isToCount, raiseDiaryCounts } from '#/domain/lights/diary-count'
import { inBackground } from '#/platform/background'
import { useAppSelector, useAppStore } from '#/store/hooks'
import { dailyRetrospectsEmitted } from '#/store/slices/daily-retrospect'
import { userProfileFetched } from '#/store/slices/user'
import { congratulateOnBadge } from './congratulation-badge-modal'

const COUNT_DELAY = 300

/** For Home: counts the diaries written, on which the diary badge depends. */
export function useAccRetrospectSuccessCount(): void {
  const { dispatch, getState } = useAppStore()
  // The listener's own diaries: the week built from them lags, and is cached from the last run.
  const diaries = useAppSelector(({ dailyRetrospect }) => dailyRetrospect.rawDailyRetrospects)
  const userUid = useAppSelector(({ user }) => user.profile?.userUid)

  const countDiaries = useEffectEvent(() => {
    const { profile } = getState().user
    const now = new Date()
    const written = (diaries ?? []).filter(
      diary => diary.userUid === userUid && isToCount(diary, now),
    )
    if (!diaries || !profile || written.length === 0) return

    inBackground(core.dailyRetrospect.count(profile.userUid, written, now))
    const counted = written.map(diary => diary.copyWith({ isAppliedInRetrospectCount: true }))
    const others = diaries.filter(diary => !written.includes(diary))
    dispatch(dailyRetrospectsEmitted([...others, ...counted]))
    const counts = raiseDiaryCounts(profile, written.length, now)
    if (!counts) return
    dispatch(userProfileFetched(profile.copyWith(counts)))
    congratulateOnBadge(Badge.retrospect, counts.accRetrospectSuccessCount)
  })

  // biome-ignore lint/correctness/useExhaustiveDependencies: each change of the diaries is looked at
  useEffect(() => {
    const timer = setTimeout(() => countDiaries(), COUNT_DELAY)
    return () => clearTimeout(timer)
  }, [diaries, userUid])
}
