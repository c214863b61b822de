import { select } from 'typed-redux-saga'
import { core } from '#/data/core'
import { startOfDay } from '#/domain/dates'
import { inBackground } from '#/platform/background'
import type { RootState } from '#/store/reducers'

/**
 * A rest that is still to begin, or begins today, also covers what is added meanwhile: the server
 * goes over its days again.
 */
export function* coverWithRest(firstDay: Date | null) {
  const { profile } = yield* select((state: RootState) => state.user)
  const { restStartDate, restFinishDate } = profile ?? {}
  const now = new Date()
  if (restStartDate && restFinishDate && restStartDate >= startOfDay(firstDay ?? now))
    inBackground(core.functions.startUserRest({ today: now, restStartDate, restFinishDate }))
}
