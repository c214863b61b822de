import { projectStreak } from '#/domain/lights/streak-progress'
import { useAppSelector } from '#/store/hooks'
import { wasCelebrated } from './marks'

/** Streak, shields and the routine badge's count, with green days that the cloud has yet to count. */
export function useStreakCounts() {
  const profile = useAppSelector(({ user }) => user.profile)
  const today = useAppSelector(({ home }) => home.currentDate)
  const lights = useAppSelector(({ trafficLight }) => trafficLight.trafficLights)
  const usedShields = useAppSelector(({ trafficLight }) => trafficLight.usedStreakShieldInfos)
  if (!profile) return { streak: 0, shields: null, accRoutineSuccessCount: 0 }
  return projectStreak(profile, { today, lights, usedShields, wasGreen: wasCelebrated })
}
