/*
 * Loads stamps, looks for a lost badge and counts written diaries, each in an effect that waits on
 * a timer. useAchievements runs five seconds after a user is known and only passes results to the
 * store. useAccRetrospectSuccessCount reacts to each change of the diaries: it marks those that
 * count in the store, then writes them, and last raises the counters in the profile. The mark on a
 * diary is what keeps it from being counted again.
 */
import { useEffect, useEffectEvent } from 'react'
import { core } from '#/data/core'
import { dayNumber, startOfDay } from '#/domain/dates'
import type { DailyRetrospect } from '#/domain/diary/daily-retrospect'
import { inBackground } from '#/platform/background'
import { useAppSelector, useAppStore } from '#/store/hooks'
import { achievementInitialized, achievementTabAlertShown } from '#/store/slices/achievements'
import { isBadgeReacquisitionPopupUpdated } from '#/store/slices/badge'
import { dailyRetrospectsFetched } from '#/store/slices/daily-retrospect'

const LOAD_DELAY = 5_000
const COUNT_DELAY = 300

/** Loads the person's stamps, and looks whether a badge was lost since they were last here. */
export function useAchievements(): void {
  const { dispatch } = useAppStore()
  const userUid = useAppSelector(({ user }) => user.profile?.userUid)
  useEffect(() => {
    if (!userUid) return
    const loadStamps = async () =>
      dispatch(achievementInitialized(await core.achievements.getByUserUid(userUid)))
    const findLostBadge = async () => {
      const lost = await core.badge.getDemotionBadge(userUid)
      // A badge whose popup was already shown is skipped, so the popup flag and the tab alert are
      // set only for a loss that is still news.
      if (!lost || lost.isReacquisitionPopupShown) return
      dispatch(isBadgeReacquisitionPopupUpdated(true))
      dispatch(achievementTabAlertShown())
    }
    const timer = setTimeout(() => {
      // The two loads are separate promises, so a failure of one does not stop the other.
      inBackground(loadStamps(), 'loadStamps')
      inBackground(findLostBadge(), 'findLostBadge')
    }, LOAD_DELAY)
    return () => clearTimeout(timer)
  }, [dispatch, userUid])
}

/** Only today's diary and yesterday's count, each once. */
function isToCount({ date, items, isAppliedInRetrospectCount }: DailyRetrospect): boolean {
  // Compares whole days, not hours: a diary of yesterday evening has age 1 this morning. A future
  // date gives a negative age and is refused. One item with more than white space is enough.
  const age = dayNumber(new Date()) - dayNumber(date)
  return !isAppliedInRetrospectCount && (age === 0 || age === 1) && items.some(hasText)
}
const hasText = ({ contents }: { contents: string }) => contents.trim() !== ''

/** Counts the diaries written, on which the diary badge depends. */
export function useAccRetrospectSuccessCount(): void {
  const { dispatch, getState } = useAppStore()
  const diaries = useAppSelector(({ dailyRetrospect }) => dailyRetrospect.dailyRetrospects)
  const userUid = useAppSelector(({ user }) => user.profile?.userUid)

  // As an effect event it reads the diaries and user of the latest render when the timer fires.
  // Its own dispatch changes the diaries and schedules another run, which ends at the empty check
  // because the diaries are now marked.
  const countDiaries = useEffectEvent(async () => {
    const { profile } = getState().user
    const written = diaries.filter(diary => diary.userUid === userUid && isToCount(diary))
    if (!profile || written.length === 0) return
    const counted = written.map(diary =>
      diary.copyWith({ isAppliedInRetrospectCount: true, updatedAt: new Date() }),
    )
    // In the store first: a diary that changes while these are written is not counted twice.
    const countedOf = new Map(counted.map(diary => [dayNumber(diary.date), diary]))
    const { dailyRetrospects } = getState().dailyRetrospect
    dispatch(
      dailyRetrospectsFetched(
        dailyRetrospects.map(diary => countedOf.get(dayNumber(diary.date)) ?? diary),
      ),
    )
    // The profile is updated only after every diary write has resolved.
    await Promise.all(counted.map(diary => core.dailyRetrospect.set(diary)))
    // Without a start date, or with one later than today's midnight, the diaries stay marked but
    // the counters are not raised.
    if (!profile.startedAt || profile.startedAt > startOfDay(new Date())) return
    // With a count of 4 and two new diaries this gives 6. A maximum of 5 then becomes 6, while a
    // maximum of 9 stays.
    const count = profile.accRetrospectSuccessCount + counted.length
    await core.user.updatePartial({
      userUid: profile.userUid,
      accRetrospectSuccessCount: count,
      accRetrospectSuccessMaxCount: Math.max(count, profile.accRetrospectSuccessMaxCount),
    })
  })
  // biome-ignore lint/correctness/useExhaustiveDependencies: each change of the diaries is looked at
  useEffect(() => {
    // Changes less than 300 ms apart restart the timer and are counted together.
    const timer = setTimeout(() => inBackground(countDiaries(), 'countDiaries'), COUNT_DELAY)
    return () => clearTimeout(timer)
  }, [diaries, userUid])
}
