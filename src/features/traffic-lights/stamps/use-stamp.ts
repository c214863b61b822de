import { core } from '#/data/core'
import { AchievementStatus, achievementGoals } from '#/domain/lights/achievements'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { useAppSelector, useAppStore } from '#/store/hooks'
import { achievementUpdated } from '#/store/slices/achievements'
import type { StampInfo } from './catalogue'

const { progress, completed, received } = AchievementStatus

/** The progress of a stamp, and a function that collects it when it is completed. */
export function useStamp({ name, group }: StampInfo) {
  const { dispatch, getState } = useAppStore()
  const status = useAppSelector(({ achievements }) => achievements[name] ?? progress)
  const value = useAppSelector(({ statistics }) => {
    const counters = achievementGoals[name]?.counters
    // The one stamp without a goal is a gift.
    return counters?.reduce((sum, counter) => sum + (statistics[counter].value ?? 0), 0) ?? 1
  })

  const receive = () => {
    // Reads the store, so that a second quick press sees the changed status.
    const { user, achievements } = getState()
    if (!user.profile || achievements[name] !== completed) return
    core.achievements.update(user.profile.userUid, name, received)
    dispatch(achievementUpdated({ name, status: received }))
    trackEvent({ eventName: EventNames.receive_stamp, data: { name, group } })
  }

  return { status, value, receive }
}
