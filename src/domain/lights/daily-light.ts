/** The rule that turns a day's records and todos into its traffic light. */
import { max } from 'date-fns/max'
import { dayNumber } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import { type Todo, TodoStatus } from '#/domain/home-table/todo'
import { groupBy } from '#/domain/lists'
import type { UserProfile } from '#/domain/people/user-profile'
import type { RoutineRecord } from '#/domain/routines/routine-record'
import {
  DEFAULT_GREEN_LIGHT_SUCCESS_RATIO,
  type TrafficLight,
  TrafficLightColor,
} from './traffic-light'

const { green, yellow, red, empty, off } = TrafficLightColor
const { disabled, vacation, inactive, skip, success, rest } = RoutineRecordStatus

const notCounted: readonly RoutineRecordStatus[] = [disabled, vacation, inactive, skip]

const yellowFrom = (greenLightSuccessRatio: number): number => greenLightSuccessRatio / 3

export interface DayLightResult {
  date: Date
  light: TrafficLightColor
  /** Not a number on a day without items. */
  ratio: number
  greenLightSuccessRatio: number
  successRecordCount: number
  restRecordCount: number
  validRecords: RoutineRecord[]
}

interface Day {
  date: Date
  today: Date
  /** The day's own items. */
  records: readonly RoutineRecord[]
  todos: readonly Todo[]
  greenLightSuccessRatio: number
  /** No day before it has a light. */
  firstDay: Date
}

export function computeDayLight(day: Day): DayLightResult {
  const { date, today, todos, greenLightSuccessRatio, firstDay } = day
  const validRecords = day.records.filter(({ status }) => !notCounted.includes(status))
  const countOf = (status: RoutineRecordStatus) =>
    validRecords.filter(record => record.status === status).length
  const doneTodoCount = todos.filter(({ status }) => status === TodoStatus.success).length
  const successRecordCount = countOf(success)
  const restRecordCount = countOf(rest)
  const ratio =
    (doneTodoCount + successRecordCount + restRecordCount / 2) /
    (todos.length + validRecords.length)

  const chooseLight = (): TrafficLightColor => {
    if (dayNumber(date) < dayNumber(firstDay) || dayNumber(date) > dayNumber(today)) return empty
    if (ratio >= greenLightSuccessRatio) return green
    if (ratio >= yellowFrom(greenLightSuccessRatio)) return yellow
    return doneTodoCount + validRecords.length > 0 ? red : empty
  }

  return {
    date,
    light: chooseLight(),
    ratio,
    greenLightSuccessRatio,
    successRecordCount,
    restRecordCount,
    validRecords,
  }
}

/** The light that each whole percentage of a day earns, for whoever explains it. */
export function describeLights(greenLightSuccessRatio: number) {
  const green = Math.round(100 * greenLightSuccessRatio)
  const yellow = Math.ceil(100 * yellowFrom(greenLightSuccessRatio))
  return { green, yellow, lastYellow: green - 1, lastRed: yellow - 1 }
}

const keyOf = (date: Date): string => String(dayNumber(date))

/** The result of every day that has a light. A past day keeps the threshold it was stored with. */
export function computeWeekLights(week: {
  lights: readonly TrafficLight[]
  records: readonly RoutineRecord[]
  todos: readonly Todo[]
  profile: Pick<UserProfile, 'createdAt' | 'startedAt' | 'greenLightSuccessRatio'>
  today: Date
}): DayLightResult[] {
  const { lights, profile, today } = week
  const { startedAt, createdAt } = profile
  const firstDay = startedAt ? max([startedAt, createdAt]) : today
  // Who has not begun and yet has done to-dos did those before a reset of the routines.
  const todos = startedAt ? week.todos : []
  const recordsByDay = groupBy(week.records, ({ date }) => keyOf(date))
  const todosByDay = groupBy(todos, ({ date }) => keyOf(date))
  const current = profile.greenLightSuccessRatio || DEFAULT_GREEN_LIGHT_SUCCESS_RATIO
  return lights.map(light =>
    computeDayLight({
      date: light.date,
      today,
      records: recordsByDay.get(keyOf(light.date)) ?? [],
      todos: todosByDay.get(keyOf(light.date)) ?? [],
      greenLightSuccessRatio:
        (dayNumber(light.date) < dayNumber(today) && light.greenLightSuccessRatio) || current,
      firstDay,
    }),
  )
}

type Rest = Pick<UserProfile, 'restStartDate' | 'restFinishDate'>

/** Whether the day lies in the rest of the whole account. */
export const isRestDay = ({ restStartDate, restFinishDate }: Rest, date: Date): boolean =>
  restStartDate !== null &&
  restFinishDate !== null &&
  dayNumber(restStartDate) <= dayNumber(date) &&
  dayNumber(date) <= dayNumber(restFinishDate)

/** A light that is off stays so on the days that were rested; a rest given up early frees the others. */
export const isKeptOff = ({ light, date }: TrafficLight, user: Rest, today: Date): boolean =>
  light === off && (dayNumber(date) < dayNumber(today) || isRestDay(user, date))

/** The light as the day's result changes it, or the light itself when there is nothing to change. */
export function applyDayLight(
  light: TrafficLight,
  result: DayLightResult,
  { user, today }: { user: Rest; today: Date },
): TrafficLight {
  const isSameThreshold = light.greenLightSuccessRatio === result.greenLightSuccessRatio
  const isSame =
    isSameThreshold &&
    (result.light === empty || (light.light === result.light && light.ratio === result.ratio))
  if (isSame || isKeptOff(light, user, today)) return light
  return light.copyWith({
    light: result.light,
    ratio: result.ratio,
    greenLightSuccessRatio: result.greenLightSuccessRatio,
    successRecordCount: result.successRecordCount,
    restRecordCount: result.restRecordCount,
    totalRecordCount: result.validRecords.length,
  })
}

/** Yesterday can still be made good, or spoilt. */
export const countsForStreak = (date: Date, today: Date): boolean =>
  [0, 1].includes(dayNumber(today) - dayNumber(date))

/** A changed light with what it has earned: its one celebration, and its place in the streak. */
export function markDayLight(changed: TrafficLight, today: Date): TrafficLight {
  const isGreen = changed.light === green
  return changed.copyWith({
    isYellowLightToastShown: changed.isYellowLightToastShown || isGreen || changed.light === yellow,
    isGreenLightToastShown: changed.isGreenLightToastShown || isGreen,
    isGreenLightStreakApplied: countsForStreak(changed.date, today)
      ? isGreen
      : changed.isGreenLightStreakApplied,
    updatedAt: new Date(),
  })
}

/** Adds tenths without the error that makes 0.7 + 0.1 less than 0.8. */
const sum = (one: number, other: number): number => (10 * one + 10 * other) / 10

/** The day was handed to the server as a green one, and is none any more. */
export const isTakenBack = (
  light: Pick<TrafficLight, 'isGreenLightToastShown' | 'isGreenLightStreakApplied'>,
): boolean => light.isGreenLightToastShown && !light.isGreenLightStreakApplied

/** The light that one more record done today would reach, if any. */
export function projectImminentLight(
  { ratio, validRecords }: Pick<DayLightResult, 'ratio' | 'validRecords'>,
  greenLightSuccessRatio: number,
): TrafficLightColor.green | TrafficLightColor.yellow | null {
  if (validRecords.length === 0) return null
  const next = sum(ratio, 1 / validRecords.length)
  const reaches = (threshold: number) => ratio < threshold && threshold <= next
  if (reaches(greenLightSuccessRatio)) return green
  return reaches(yellowFrom(greenLightSuccessRatio)) ? yellow : null
}
