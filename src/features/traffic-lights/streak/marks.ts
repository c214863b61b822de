/** Remembers on this device what was celebrated, so that nothing is celebrated twice. */
import { atom } from 'jotai'
import { formatDateId, parseDateId } from '#/domain/dates'
import { countsForStreak } from '#/domain/lights/daily-light'
import { kvStorage } from '#/platform/storage'

/** Set after the first record on this device. Green days are celebrated from then on. */
export const SHOULD_RENDER_GREEN_LIGHT_STREAK = 'SHOULD_RENDER_GREEN_LIGHT_STREAK'
const GREEN_LIGHT_STREAK_PAGE_SHOWN = 'greenLightStreakPageShown'
const GREEN_LIGHT_STREAK_PAGE_SHOWN_ISO_DATE = 'GREEN_LIGHT_STREAK_PAGE_SHOWN_ISO_DATE'
const SHIELD_ANNOUNCED_FOR = 'SHIELD_ANNOUNCED_FOR'
const JAPAN_USER_APP_REVIEW_ALREADY_SHOWN = 'JAPAN_USER_APP_REVIEW_ALREADY_SHOWN'

const dayKey = (day: Date) => `${GREEN_LIGHT_STREAK_PAGE_SHOWN}_${formatDateId(day)}`

export const wasCelebrated = (day: Date): boolean => kvStorage.getBoolean(dayKey(day)) === true

export const isCelebrationDue = (today: Date): boolean =>
  (kvStorage.getString(GREEN_LIGHT_STREAK_PAGE_SHOWN_ISO_DATE) ?? '') < formatDateId(today)

export function markCelebrated(today: Date): void {
  kvStorage.set(dayKey(today), true)
  kvStorage.set(GREEN_LIGHT_STREAK_PAGE_SHOWN_ISO_DATE, formatDateId(today))
}

/** Whether a shield that was earned today or late yesterday has not been announced yet. */
export const isShieldNews = (earnedOn: string | null, today: Date): boolean =>
  earnedOn !== null &&
  earnedOn !== kvStorage.getString(SHIELD_ANNOUNCED_FOR) &&
  countsForStreak(parseDateId(earnedOn), today)

export const markShieldAnnounced = (earnedOn: string): void =>
  kvStorage.set(SHIELD_ANNOUNCED_FOR, earnedOn)

/** While this is set, Home asks for a store review. */
export const japanUserAppReviewOpenAtom = atom(false)

/** Returns true only the first time. */
export function claimJapanUserAppReview(): boolean {
  if (kvStorage.getBoolean(JAPAN_USER_APP_REVIEW_ALREADY_SHOWN)) return false
  kvStorage.set(JAPAN_USER_APP_REVIEW_ALREADY_SHOWN, true)
  return true
}
