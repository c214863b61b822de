import { put, select } from 'typed-redux-saga'
import { core } from '#/data/core'
import { dayNumber } from '#/domain/dates'
import { inBackground } from '#/platform/background'
import type { RootState } from '#/store/reducers'
import { userProfileFetched } from '#/store/slices/user'

/** A person's first day is the first one for which they record something. */
export function* noteFirstDay({ date }: { date: Date }) {
  const { profile } = yield* select((state: RootState) => state.user)
  if (!profile || profile.startedAt) return
  const now = new Date()
  const startedAt = dayNumber(date) < dayNumber(now) ? date : now
  inBackground(core.user.noteStart(profile.userUid, startedAt))
  yield* put(userProfileFetched(profile.copyWith({ startedAt })))
}
