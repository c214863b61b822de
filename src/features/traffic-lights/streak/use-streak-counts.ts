/*
 * Derives the streak, shield and badge counts from the profile, this device's lights and its
 * celebration marks. Nothing is stored here: each render projects the counts again.
 */
import type { BestBadgeCounts } from '#/domain/lights/badge-levels'
import { projectStreak } from '#/domain/lights/streak-progress'
import { useAppSelector } from '#/store/hooks'
import { wasCelebrated } from './marks'

/**
 * Used until there is a profile. The null shields hide the shield row, and the streak of 0 keeps
 * the celebration from opening.
 */
const nothing: ReturnType<typeof projectStreak> = {
  streak: 0,
  shields: null,
  shieldEarnedOn: null,
  accRoutineSuccessCount: 0,
  accRoutineSuccessMaxCount: 0,
}

/** Includes green days that the cloud has not counted yet. */
export function useStreakCounts() {
  const profile = useAppSelector(({ user }) => user.profile)
  const today = useAppSelector(({ home }) => home.currentDate)
  const lights = useAppSelector(({ trafficLight }) => trafficLight.trafficLights)
  const usedShields = useAppSelector(({ trafficLight }) => trafficLight.usedStreakShieldInfos)
  if (!profile) return nothing
  return projectStreak(profile, { today, lights, usedShields, wasGreen: wasCelebrated })
}

/**
 * The routine counts are projected, while the retrospect counts come straight from the profile and
 * fall back to 0.
 */
export function useBadgeCounts(): BestBadgeCounts {
  const { accRoutineSuccessCount, accRoutineSuccessMaxCount } = useStreakCounts()
  const profile = useAppSelector(({ user }) => user.profile)
  return {
    accRoutineSuccessCount,
    accRoutineSuccessMaxCount,
    accRetrospectSuccessCount: profile?.accRetrospectSuccessCount ?? 0,
    accRetrospectSuccessMaxCount: profile?.accRetrospectSuccessMaxCount ?? 0,
  }
}
