import { useEffect, useEffectEvent, useRef } from 'react'
import { core } from '#/data/core'
import { Badge } from '#/domain/lights/badge-levels'
import { isToCount, raiseDiaryCounts } from '#/domain/lights/diary-count'
import { useAppSelector, useAppStore } from '#/store/hooks'
import { dailyRetrospectsFetched } from '#/store/slices/daily-retrospect'
import { congratulateOnBadge } from './congratulation-badge-modal'

const COUNT_DELAY = 300

/** For Home: counts the diaries written, on which the diary badge depends. */
export function useAccRetrospectSuccessCount(): void {
  const { dispatch, getState } = useAppStore()
  // The listener's own diaries: the week built from them lags, and is cached from the last run.
  const diaries = useAppSelector(({ dailyRetrospect }) => dailyRetrospect.rawDailyRetrospects)
  const userUid = useAppSelector(({ user }) => user.profile?.userUid)
  /** Diaries whose mark is written but not yet acknowledged. */
  const pendingIds = useRef(new Set<string>())

  const countDiaries = useEffectEvent(() => {
    const { user, dailyRetrospect } = getState()
    const now = new Date()
    const pending = pendingIds.current
    const written = (diaries ?? []).filter(
      diary => diary.userUid === userUid && isToCount(diary, now) && !pending.has(diary.id),
    )
    if (!user.profile || written.length === 0) return

    const counts = raiseDiaryCounts(user.profile, written.length, now)
    for (const { id } of written) pending.add(id)
    const settle = () => {
      for (const { id } of written) pending.delete(id)
    }
    // A refused batch is reported, and not tried again before the next start.
    core.dailyRetrospect.markCounted(user.profile.userUid, written, counts).then(settle, () => {})
    const week = dailyRetrospect.dailyRetrospects.map(diary =>
      pending.has(diary.id) ? diary.copyWith({ isAppliedInRetrospectCount: true }) : diary,
    )
    dispatch(dailyRetrospectsFetched(week))
    if (counts) congratulateOnBadge(Badge.retrospect, counts.accRetrospectSuccessCount)
  })

  // biome-ignore lint/correctness/useExhaustiveDependencies: each change of the diaries is looked at
  useEffect(() => {
    const timer = setTimeout(() => countDiaries(), COUNT_DELAY)
    return () => clearTimeout(timer)
  }, [diaries, userUid])
}
