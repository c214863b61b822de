/** Computes a day's traffic light from its records and to-dos. */
import { max } from 'date-fns/max'
import { dangerouslyStartOfDayUTC, dayNumber } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import { type Todo, TodoStatus } from '#/domain/home-table/todo'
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
  light: TrafficLightColor
  /** 0 on a day without items. */
  ratio: number
  /** The ratio after one more success. */
  nextRatio: number
  greenLightSuccessRatio: number
  successRecordCount: number
  restRecordCount: number
  validRecords: RoutineRecord[]
}

interface Items {
  records: readonly RoutineRecord[]
  todos: readonly Todo[]
}

export function computeDayLight(
  { records, todos }: Items,
  greenLightSuccessRatio: number,
): DayLightResult {
  const validRecords = records.filter(({ status }) => !notCounted.includes(status))
  const countOf = (status: RoutineRecordStatus) =>
    validRecords.filter(record => record.status === status).length
  const doneTodoCount = todos.filter(({ status }) => status === TodoStatus.success).length
  const successRecordCount = countOf(success)
  const restRecordCount = countOf(rest)
  const score = doneTodoCount + successRecordCount + restRecordCount / 2
  const itemCount = todos.length + validRecords.length || 1
  const ratio = score / itemCount

  const chooseLight = (): TrafficLightColor => {
    if (ratio >= greenLightSuccessRatio) return green
    if (ratio >= yellowFrom(greenLightSuccessRatio)) return yellow
    return doneTodoCount + validRecords.length > 0 ? red : empty
  }

  return {
    light: chooseLight(),
    ratio,
    nextRatio: (score + 1) / itemCount,
    greenLightSuccessRatio,
    successRecordCount,
    restRecordCount,
    validRecords,
  }
}

/** The percentages at which the lights change, for explanations on the screen. */
export function describeLights(greenLightSuccessRatio: number) {
  const green = Math.round(100 * greenLightSuccessRatio)
  const yellow = Math.ceil(100 * yellowFrom(greenLightSuccessRatio))
  return { green, yellow, lastYellow: green - 1, lastRed: yellow - 1 }
}

type Rest = Pick<UserProfile, 'restStartDate' | 'restFinishDate'>

/** Whether the whole account rests on this day. */
export const isRestDay = ({ restStartDate, restFinishDate }: Rest, date: Date): boolean =>
  restStartDate !== null &&
  restFinishDate !== null &&
  dayNumber(restStartDate) <= dayNumber(date) &&
  dayNumber(date) <= dayNumber(restFinishDate)

/** In the easternmost time zones, a day ends at 10:00 UTC. */
const isOverSomewhere = (date: Date, moment: Date): boolean =>
  +moment >= +dangerouslyStartOfDayUTC(date) + 10 * 3_600_000

/**
 * A light that is off stays off on past days and days of rest. If a rest ends early, the remaining
 * days count again. A device further east can end the rest after its last day, while that day is
 * still today here.
 */
export const isKeptOff = (
  { light, date, createdAt }: TrafficLight,
  user: Rest,
  today: Date,
): boolean =>
  light === off &&
  (dayNumber(date) < dayNumber(today) || isRestDay(user, date) || isOverSomewhere(date, createdAt))

/** Yesterday's records can still change the streak. */
export const countsForStreak = (date: Date, today: Date): boolean =>
  [0, 1].includes(dayNumber(today) - dayNumber(date))

export interface KnownDay extends Items {
  profile: Rest & Pick<UserProfile, 'createdAt' | 'startedAt' | 'greenLightSuccessRatio'>
  /** When the day was changed. */
  today: Date
}

/** A past day keeps the threshold it was stored with. */
const thresholdOf = (light: TrafficLight, { profile, today }: KnownDay): number =>
  (dayNumber(light.date) < dayNumber(today) && light.greenLightSuccessRatio) ||
  profile.greenLightSuccessRatio ||
  DEFAULT_GREEN_LIGHT_SUCCESS_RATIO

function isLit(light: TrafficLight, { profile, today }: KnownDay): boolean {
  const { startedAt, createdAt } = profile
  const firstDay = startedAt ? max([startedAt, createdAt]) : today
  const day = dayNumber(light.date)
  if (day < dayNumber(firstDay) || day > dayNumber(today)) return false
  // The change can be old: the day can have become a day of rest since.
  return !isRestDay(profile, light.date) && !isKeptOff(light, profile, new Date())
}

/**
 * The light that the day has earned, with its toasts and its place in the streak. Null for days of
 * rest, future days and days before the person's start. Items of other days are ignored.
 */
export function relight(light: TrafficLight, day: KnownDay) {
  if (!isLit(light, day)) return null
  const { profile, today } = day
  const isOfDay = ({ date }: { date: Date }) => dayNumber(date) === dayNumber(light.date)
  const items = {
    records: day.records.filter(isOfDay),
    // Without a start date, done to-dos are from before a reset of the routines.
    todos: profile.startedAt ? day.todos.filter(isOfDay) : [],
  }
  const threshold = thresholdOf(light, day)
  const result = computeDayLight(items, threshold)
  // A day keeps its light if all its habits are finished or deleted later.
  const isBare =
    profile.startedAt !== null &&
    items.todos.length === 0 &&
    items.records.every(({ status }) => status === disabled)
  if (isBare && [yellow, green].includes(light.light) && threshold === light.greenLightSuccessRatio)
    return { light: light.copyWith({ updatedAt: new Date() }), result }
  // A red day in the past stays red if there was nothing to do.
  const staysRed = result.light === empty && light.light === red && !isOfDay({ date: today })
  const color = staysRed ? red : result.light
  const isGreen = color === green
  const relit = light.copyWith({
    light: color,
    ratio: result.ratio,
    greenLightSuccessRatio: result.greenLightSuccessRatio,
    successRecordCount: result.successRecordCount,
    restRecordCount: result.restRecordCount,
    totalRecordCount: result.validRecords.length,
    isYellowLightToastShown: light.isYellowLightToastShown || isGreen || color === yellow,
    isGreenLightToastShown: light.isGreenLightToastShown || isGreen,
    isGreenLightStreakApplied: countsForStreak(light.date, today)
      ? isGreen
      : light.isGreenLightStreakApplied,
    updatedAt: new Date(),
  })
  return { light: relit, result }
}

/** The light that one more success would reach, if any. */
export function projectImminentLight(
  { ratio, nextRatio, validRecords }: DayLightResult,
  greenLightSuccessRatio: number,
): TrafficLightColor.green | TrafficLightColor.yellow | null {
  if (validRecords.length === 0) return null
  const reaches = (threshold: number) => ratio < threshold && threshold <= nextRatio
  if (reaches(greenLightSuccessRatio)) return green
  return reaches(yellowFrom(greenLightSuccessRatio)) ? yellow : null
}
