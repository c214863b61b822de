import { atom, getDefaultStore } from 'jotai'
import { select } from 'typed-redux-saga'
import { Language } from '#/domain/language'
import { kvStorage } from '#/platform/storage'
import type { RootState } from '#/store/reducers'

const REMINDED_KEY = 'ROUTINE_SUCCESS_COUNT_LINK_CRED_MODAL'
const TWO_DAYS = 48 * 3_600_000

/** Tells Home to remind a guest to sign up. */
export const guestReminderDueAtom = atom(false)

/** Reminds guests once per installation, after they have used the app for a while. */
export function* remindGuest() {
  const { user, locale, statistics } = yield* select((state: RootState) => state)
  const { profile } = user
  if (kvStorage.getString(REMINDED_KEY) || !profile?.isAnonymous) return
  const isAtHome =
    locale.language === Language.JA
      ? (statistics.routineSuccessOrRestCount.value ?? 0) >= 4
      : Date.now() - profile.createdAt.getTime() > TWO_DAYS &&
        profile.interactionFlag.alarmNudgeComplete
  if (!isAtHome) return
  getDefaultStore().set(guestReminderDueAtom, true)
  kvStorage.set(REMINDED_KEY, 'true')
}
