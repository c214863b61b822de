/** Counts written diaries for the diary badge. */
import { dayNumber, startOfDay } from '#/domain/dates'
import type { DailyRetrospect } from '#/domain/diary/daily-retrospect'

export interface DiaryCounts {
  accRetrospectSuccessCount: number
  accRetrospectSuccessMaxCount: number
}

/** Only the diaries of today and yesterday count, each of them once. */
export const isToCount = (diary: DailyRetrospect, today: Date): boolean =>
  !diary.isAppliedInRetrospectCount &&
  [0, 1].includes(dayNumber(today) - dayNumber(diary.date)) &&
  diary.items.some(({ contents }) => contents.trim() !== '')

/** Adds diaries to the counts. Diaries do not count until the day after the person's start. */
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
