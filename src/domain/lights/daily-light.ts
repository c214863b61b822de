/** The rule that turns a day's records and todos into its traffic light. */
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
  /** None of nothing is done on a day without items. */
  ratio: number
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
  const ratio =
    (doneTodoCount + successRecordCount + restRecordCount / 2) /
    (todos.length + validRecords.length || 1)

  const chooseLight = (): TrafficLightColor => {
    if (ratio >= greenLightSuccessRatio) return green
    if (ratio >= yellowFrom(greenLightSuccessRatio)) return yellow
    return doneTodoCount + validRecords.length > 0 ? red : empty
  }

  return {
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

type Rest = Pick<UserProfile, 'restStartDate' | 'restFinishDate'>

/** Whether the day lies in the rest of the whole account. */
export const isRestDay = ({ restStartDate, restFinishDate }: Rest, date: Date): boolean =>
  restStartDate !== null &&
  restFinishDate !== null &&
  dayNumber(restStartDate) <= dayNumber(date) &&
  dayNumber(date) <= dayNumber(restFinishDate)

/** At the easternmost clocks a day is over at ten in the morning, UTC. */
const isOverSomewhere = (date: Date, moment: Date): boolean =>
  +moment >= +dangerouslyStartOfDayUTC(date) + 10 * 3_600_000

/**
 * A light that is off stays so on the days that were rested; a rest given up early frees the others.
 * The cloud writes the rested ones anew at the end, which a device further east can bring early.
 */
export const isKeptOff = (
  { light, date, createdAt }: TrafficLight,
  user: Rest,
  today: Date,
): boolean =>
  light === off &&
  (dayNumber(date) < dayNumber(today) || isRestDay(user, date) || isOverSomewhere(date, createdAt))

/** Yesterday can still be made good, or spoilt. */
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
  // However early a change was made: by now the day may have been rested.
  return !isRestDay(profile, light.date) && !isKeptOff(light, profile, new Date())
}

/**
 * The light that its day earns, with its one celebration and its place in the streak. None on a day
 * that is rested, still to come, or before the person's first one. Items of other days do no harm.
 */
export function relight(light: TrafficLight, day: KnownDay) {
  if (!isLit(light, day)) return null
  const { profile, today } = day
  const isOfDay = ({ date }: { date: Date }) => dayNumber(date) === dayNumber(light.date)
  const items = {
    records: day.records.filter(isOfDay),
    // Who has not begun and yet has done to-dos did those before a reset of the routines.
    todos: profile.startedAt ? day.todos.filter(isOfDay) : [],
  }
  const threshold = thresholdOf(light, day)
  const result = computeDayLight(items, threshold)
  // Finishing or deleting all that a day had costs nobody its light.
  const isBare =
    profile.startedAt !== null &&
    items.todos.length === 0 &&
    items.records.every(({ status }) => status === disabled)
  if (isBare && [yellow, green].includes(light.light) && threshold === light.greenLightSuccessRatio)
    return { light: light.copyWith({ updatedAt: new Date() }), result }
  // Where there was nothing to do, a past day stays red.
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

/** Adds tenths without the error that makes 0.7 + 0.1 less than 0.8. */
const sum = (one: number, other: number): number => (10 * one + 10 * other) / 10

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
