/** Flags in the key-value store for hints that are shown only once. */
import { kvStorage } from '#/platform/storage'

export const ALREADY_SHOWN_ROUTINE_GROUP_ONBOARDING_RED_DOT =
  'alreadyShownRoutineGroupOnboardingRedDot'
export const ALREADY_SHOWN_ROUTINE_TIMER_ONBOARDING_ROUTINE_GROUP_FORM =
  'ALREADY_SHOWN_ROUTINE_TIMER_ONBOARDING_ROUTINE_GROUP_FORM'
export const TIMER_NEW_LABEL_ALREADY_SHOWN = 'TIMER_NEW_LABEL_ALREADY_SHOWN'

export const isShown = (key: string): boolean => kvStorage.getBoolean(key) === true

export function markShown(...keys: string[]): void {
  for (const key of keys) kvStorage.set(key, true)
}
