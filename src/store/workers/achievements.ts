import { put, select } from 'typed-redux-saga'
import { core } from '#/data/core'
import { AchievementStatus, findReachedAchievements } from '#/domain/lights/achievements'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import type { RootState } from '#/store/reducers'
import { achievementTabAlertShown, achievementUpdated } from '#/store/slices/achievements'
import { statisticsUpdated } from '#/store/slices/statistics'
import { isLoading } from '#/store/status'
import { takingEvery } from '#/store/watch'

function* completeReachedStamps() {
  const { achievements, statistics, user } = yield* select((state: RootState) => state)
  // Until the stamps are loaded, even those received long ago look as if they were in progress.
  if (!user.profile || isLoading(achievements.status)) return
  const { userUid } = user.profile
  const { completed: status } = AchievementStatus
  const reached = findReachedAchievements(
    counter => statistics[counter].value,
    name => achievements[name],
  )
  for (const name of reached) {
    core.achievements.update(userUid, name, status)
    yield* put(achievementUpdated({ name, status }))
    yield* put(achievementTabAlertShown())
    trackEvent({ eventName: EventNames.complete_stamp, data: { name } })
  }
}

export function* achievementsWorker() {
  yield takingEvery([statisticsUpdated], completeReachedStamps)
}
