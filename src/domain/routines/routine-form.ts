/** The rules of the form in which people make and edit their routines. */

import { addDays, daysBetween, formatClockTime, startOfDay } from '#/domain/dates'
import type { UserProfile } from '#/domain/people/user-profile'
import { getChallengeFinishDate } from './challenge'
import { isWithinRecurrenceDay } from './recurrence'
import { DEFAULT_ICON, type RoutineRecordTemplate } from './routine-record-template'
import { isChallengeRoutine, type RoutineVariant } from './routine-variant'

type Starts = Pick<UserProfile, 'startedAt' | 'restStartDate' | 'restFinishDate'>

const later = (first: Date, second: Date): Date => (first > second ? first : second)

/** While the person rests, nothing new begins. */
function firstDayAfterRest(profile: Starts | null, today: Date): Date | null {
  const { restStartDate, restFinishDate } = profile ?? {}
  return restStartDate && restFinishDate && restStartDate <= today
    ? later(today, addDays(restFinishDate, 1))
    : null
}

/** The first day on which a new routine may begin. */
export function getRoutineMinimumDate(profile: Starts | null, now = new Date()): Date {
  const today = startOfDay(now)
  const startedAt = profile?.startedAt && startOfDay(profile.startedAt)
  if (startedAt && startedAt > today) return startedAt
  return (startedAt && firstDayAfterRest(profile, today)) || today
}

export const getRoutineInitialStartDate = (
  profile: Starts | null,
  selectedDate: Date,
  now = new Date(),
): Date => later(startOfDay(selectedDate), getRoutineMinimumDate(profile, now))

/** The same for the routines of a goal, which begin on the goal's own day. */
export function getInitialStartDate(
  profile: Starts | null,
  fallback: Date,
  now = new Date(),
): Date {
  const today = startOfDay(now)
  const startedAt = startOfDay(profile?.startedAt ?? now)
  return startedAt > today ? startedAt : (firstDayAfterRest(profile, today) ?? fallback)
}

/** A challenge is stored with the day after its last one. */
export const getFinishDate = (lastDay: Date | null, variant: RoutineVariant): Date | null =>
  lastDay && isChallengeRoutine(variant) ? getChallengeFinishDate(lastDay) : lastDay

/** How often a challenge that runs to a day can be done until then. */
export const countChallengeDays = (
  first: Date,
  last: Date,
  recurrence: RoutineRecordTemplate,
): number =>
  daysBetween(first, last).filter(date =>
    isWithinRecurrenceDay({ date, targetTemplate: recurrence }),
  ).length

/** A title that has only the mark with which the form begins names nothing. */
export const isNameless = (title: string): boolean => ['', DEFAULT_ICON].includes(title.trim())

/** The title's first emoji is the one with which a success is recorded. */
export function replaceIconInTitle(title: string, previous: string, icon: string): string {
  if (previous && title.startsWith(previous)) return icon + title.slice(previous.length)
  return `${icon} ${title}`
}

/** An occasion such as "오후 07:30" names the time for a reminder. */
export const timeRegex = /^(오전|오후) ([01]\d|2[0-3]):([0-5]\d)$/

/** That time as "19:30"; null for every other occasion, and for hours that the noon rules out. */
export function readClockTime(occasion: string): string | null {
  const [, half, hour, minute] = timeRegex.exec(occasion) ?? []
  if (!half) return null
  const hours = (Number(hour) === 12 ? 0 : Number(hour)) + (half === '오후' ? 12 : 0)
  return hours < 24 ? formatClockTime(hours, Number(minute)) : null
}
