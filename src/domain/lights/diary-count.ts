/** How written diaries raise the count on which the diary badge depends. */
import { dayNumber, startOfDay } from '#/domain/dates'
import type { DailyRetrospect } from '#/domain/diary/daily-retrospect'

export interface DiaryCounts {
  accRetrospectSuccessCount: number
  accRetrospectSuccessMaxCount: number
}

/** Only today's diary and yesterday's count, each once. */
export const isToCount = (diary: DailyRetrospect, today: Date): boolean =>
  !diary.isAppliedInRetrospectCount &&
  [0, 1].includes(dayNumber(today) - dayNumber(diary.date)) &&
  diary.items.some(({ contents }) => contents.trim() !== '')

/** The counts with so many more diaries. Those up to a person's first day raise nothing. */
export function raiseDiaryCounts(
  profile: DiaryCounts & { startedAt: Date | null },
  diaries: number,
  today: Date,
): DiaryCounts | undefined {
  if (!profile.startedAt || profile.startedAt > startOfDay(today)) return undefined
  const count = (profile.accRetrospectSuccessCount ?? 0) + diaries
  return {
    accRetrospectSuccessCount: count,
    accRetrospectSuccessMaxCount: Math.max(count, profile.accRetrospectSuccessMaxCount ?? 0),
  }
}
