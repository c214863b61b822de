/** One light for each day of a week, made from the stored ones. */

import { dayNumber, daysBetween, formatDateId } from '#/domain/dates'
import { isKeptOff, isRestDay } from './daily-light'
import { TrafficLight, TrafficLightColor } from './traffic-light'

export interface StoredLightWeek {
  trafficLights: readonly TrafficLight[]
  userUid: string
  userStartedAt: Date | null
  userRestStartDate: Date | null
  userRestFinishDate: Date | null
  greenLightSuccessRatio: number
  /** The threshold in force when the week began; null while the cloud has yet to tell the lights. */
  earlierGreenLightSuccessRatio: number | null
  startDate: Date
  finishDate: Date
}

const createLight = (userUid: string, date: Date, greenLightSuccessRatio: number): TrafficLight => {
  const now = new Date()
  return new TrafficLight({
    userUid,
    date,
    greenLightSuccessRatio,
    light: TrafficLightColor.empty,
    ratio: 0,
    restRecordCount: 0,
    successRecordCount: 0,
    totalRecordCount: 0,
    isYellowLightToastShown: false,
    isGreenLightToastShown: false,
    isMorningRoutineCompleted: false,
    isDayRoutineCompleted: false,
    isNightRoutineCompleted: false,
    isGreenLightStreakApplied: false,
    createdAt: now,
    updatedAt: now,
  })
}

/**
 * Days that have begun without a light are red: nothing was done on them. Until the cloud has told the
 * lights, that is known of today alone, and only as far as this phone goes.
 */
export function paintLightWeek(week: StoredLightWeek, today: Date): TrafficLight[] {
  const { trafficLights, userUid, userStartedAt, greenLightSuccessRatio } = week
  const user = { restStartDate: week.userRestStartDate, restFinishDate: week.userRestFinishDate }
  const storedByDay = new Map(trafficLights.map(light => [formatDateId(light.date), light]))
  let thresholdInForce = week.earlierGreenLightSuccessRatio

  return daysBetween(week.startDate, week.finishDate).map(day => {
    const stored = storedByDay.get(formatDateId(day))
    thresholdInForce &&= stored?.greenLightSuccessRatio || thresholdInForce
    const unlit = createLight(userUid, day, greenLightSuccessRatio)
    if (isRestDay(user, day)) return unlit.copyWith({ light: TrafficLightColor.off })
    if (!userStartedAt || dayNumber(day) < dayNumber(userStartedAt)) return unlit
    const isShining =
      stored &&
      stored.light !== TrafficLightColor.empty &&
      (stored.light !== TrafficLightColor.off || isKeptOff(stored, user, today))
    if (isShining) return stored
    const light = stored?.copyWith({ light: TrafficLightColor.empty }) ?? unlit
    const age = dayNumber(today) - dayNumber(day)
    return age < 0 || (age > 0 && thresholdInForce === null)
      ? light
      : light.copyWith({
          light: TrafficLightColor.red,
          greenLightSuccessRatio: thresholdInForce ?? greenLightSuccessRatio,
        })
  })
}
