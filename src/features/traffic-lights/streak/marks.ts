/** What this phone remembers of its celebrations, so that each comes once. */
import { atom } from 'jotai'
import { formatDateId, parseDateId } from '#/domain/dates'
import { countsForStreak } from '#/domain/lights/daily-light'
import { kvStorage } from '#/platform/storage'

/** True once anything was recorded on this phone: from then on a green day is celebrated. */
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

/** Whether the shield of a green day is still to be announced: today's, or that of a late yesterday. */
export const isShieldNews = (earnedOn: string | null, today: Date): boolean =>
  earnedOn !== null &&
  earnedOn !== kvStorage.getString(SHIELD_ANNOUNCED_FOR) &&
  countsForStreak(parseDateId(earnedOn), today)

export const markShieldAnnounced = (earnedOn: string): void =>
  kvStorage.set(SHIELD_ANNOUNCED_FOR, earnedOn)

/** Home offers the review in the store while this is set. */
export const japanUserAppReviewOpenAtom = atom(false)

/** True only the first time that it is asked. */
export function claimJapanUserAppReview(): boolean {
  if (kvStorage.getBoolean(JAPAN_USER_APP_REVIEW_ALREADY_SHOWN)) return false
  kvStorage.set(JAPAN_USER_APP_REVIEW_ALREADY_SHOWN, true)
  return true
}
