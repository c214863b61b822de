import { atom, getDefaultStore } from 'jotai'
import { select } from 'typed-redux-saga'
import { Language } from '#/domain/language'
import { kvStorage } from '#/platform/storage'
import type { RootState } from '#/store/reducers'

const OFFERED_KEY = 'ROUTINE_SUCCESS_COUNT_LINK_CRED_MODAL'
const TWO_DAYS = 48 * 3_600_000

/** An anonymous person should be asked to keep their account by a way to sign in. */
const shouldShowLinkWithCredentialModalAtom = atom(false)

/** Asked once per installation, of somebody who has come to use the app. */
export function* offerCredentialLink() {
  const { user, locale, statistics } = yield* select((state: RootState) => state)
  const { profile } = user
  if (kvStorage.getString(OFFERED_KEY) || !profile?.isAnonymous) return
  const isAtHome =
    locale.language === Language.JA
      ? (statistics.routineSuccessOrRestCount.value ?? 0) >= 4
      : Date.now() - profile.createdAt.getTime() > TWO_DAYS &&
        profile.interactionFlag.alarmNudgeComplete
  if (!isAtHome) return
  getDefaultStore().set(shouldShowLinkWithCredentialModalAtom, true)
  kvStorage.set(OFFERED_KEY, 'true')
}
