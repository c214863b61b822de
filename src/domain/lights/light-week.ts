/** Builds one light for each day of a week from the stored lights. */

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
  /** The threshold at the start of the week. Null until the cloud has sent the lights. */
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
 * Past days without a light are red, because nothing was done on them. Until the cloud has sent the
 * lights, only today can be red: this device may lack the lights of other days.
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
