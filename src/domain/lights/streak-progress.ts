/** Predicts the streak before the cloud has counted the latest days. */
import {
  addDays,
  dayNumber,
  daysBetween,
  formatDateId,
  parseDateId,
  startOfDay,
} from '#/domain/dates'
import type { UserProfile } from '#/domain/people/user-profile'
import { isRestDay } from './daily-light'
import { walkStreak } from './streak-rule'
import { type TrafficLight, TrafficLightColor } from './traffic-light'

type StreakProfile = Pick<
  UserProfile,
  | 'greenLightStreakCount'
  | 'shieldGreenLightStreakCount'
  | 'shieldEarnedOn'
  | 'accRoutineSuccessCount'
  | 'accRoutineSuccessMaxCount'
  | 'lastCountedGreenDay'
  | 'startedAt'
  | 'restStartDate'
  | 'restFinishDate'
>

interface KnownDays {
  today: Date
  /** The lights of one week. */
  lights: Pick<
    TrafficLight,
    'date' | 'light' | 'isGreenLightToastShown' | 'isGreenLightStreakApplied'
  >[]
  usedShields: { date: Date }[]
  /** For days outside the week of `lights`. */
  wasGreen(day: Date): boolean
}

/** The day is no longer green, but the cloud still counts it. */
const isTakenBack = (light: KnownDays['lights'][number]): boolean =>
  light.isGreenLightToastShown && !light.isGreenLightStreakApplied

function findFirstUncountedDay(profile: StreakProfile): Date | null {
  if (profile.lastCountedGreenDay) return addDays(parseDateId(profile.lastCountedGreenDay), 1)
  // Without a last counted day, any of the days could be counted already.
  if (profile.accRoutineSuccessCount > 0 || !profile.startedAt) return null
  // The very first record can be for the day before the start.
  return addDays(profile.startedAt, -1)
}

/** The profile's counts as they will be after the cloud has counted this device's green days. */
export function projectStreak(profile: StreakProfile, known: KnownDays) {
  const { today, lights, usedShields, wasGreen } = known
  const { shieldGreenLightStreakCount: shields, shieldEarnedOn } = profile
  const lightOn = (day: Date) => lights.find(({ date }) => dayNumber(date) === dayNumber(day))
  const lastCounted =
    profile.lastCountedGreenDay && lightOn(parseDateId(profile.lastCountedGreenDay))
  const takenBack = lastCounted && isTakenBack(lastCounted) ? 1 : 0
  const streak = Math.max(0, (profile.greenLightStreakCount ?? 0) - takenBack)
  const first = findFirstUncountedDay(profile)
  const uncounted = (first ? daysBetween(first, startOfDay(today)) : []).filter(
    day => lightOn(day)?.isGreenLightStreakApplied ?? wasGreen(day),
  )
  const accRoutineSuccessCount = profile.accRoutineSuccessCount - takenBack + uncounted.length
  const accRoutineSuccessMaxCount = Math.max(
    profile.accRoutineSuccessMaxCount,
    accRoutineSuccessCount,
  )
  const badge = { accRoutineSuccessCount, accRoutineSuccessMaxCount }
  const last = uncounted.at(-1)
  if (!first || !last) return { ...badge, streak, shields, shieldEarnedOn }

  const isRest = (day: Date) =>
    isRestDay(profile, day) || lightOn(day)?.light === TrafficLightColor.off
  // The cloud has already returned the shields of a rest that was entered afterwards.
  const shielded = usedShields.filter(({ date }) => !isRest(date))
  const walk = walkStreak(
    { length: streak, shields: shields ?? 0 },
    {
      first,
      last,
      green: new Map(uncounted.map(day => [formatDateId(day), undefined])),
      shielded: new Set(shielded.map(({ date }) => formatDateId(date))),
      isRest,
      isFirst: profile.accRoutineSuccessCount === 0,
    },
  )
  // Shields are null until the first ones are granted.
  return {
    ...badge,
    streak: walk.length,
    shields: shields === null ? null : walk.shields,
    shieldEarnedOn: walk.shieldEarnedOn ?? shieldEarnedOn,
  }
}

/** The streak status of each day of a week. A missed day can have used a shield. */
export const getTrafficLightsStreak = (
  lights: KnownDays['lights'],
  usedShields: KnownDays['usedShields'],
) =>
  lights.map(({ date, isGreenLightStreakApplied }) => ({
    date,
    status: isGreenLightStreakApplied ? ('success' as const) : ('failure' as const),
    isUsedShield: usedShields.some(shield => dayNumber(shield.date) === dayNumber(date)),
  }))
