/** The rules of the form in which people make and edit their routines. */

import { addDays, daysBetween, formatClockTime, startOfDay } from '#/domain/dates'
import type { UserProfile } from '#/domain/people/user-profile'
import { getChallengeFinishDate } from './challenge'
import { isWithinRecurrenceDay } from './recurrence'
import type { RoutineRecordTemplate } from './routine-record-template'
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

/** A title that has only an emoji, as the form's own beginning, names nothing. */
export const isNameless = (title: string): boolean => !/[\p{L}\p{N}]/u.test(title)

/** The title's first emoji is the one with which a success is recorded. */
export function replaceIconInTitle(title: string, previous: string, icon: string): string {
  if (previous && title.startsWith(previous)) return icon + title.slice(previous.length)
  return `${icon} ${title}`
}

interface PartOfDay {
  twelve: number
  /** What all other hours add. */
  others: number
}

const morning: PartOfDay = { twelve: 0, others: 0 }
const afternoon: PartOfDay = { twelve: 12, others: 12 }
const night: PartOfDay = { twelve: 0, others: 12 }

/** What stands before or after a clock time in the languages that count to twelve. */
const partsOfDay: Record<string, PartOfDay> = {
  ...{ 오전: morning, 午前: morning, 上午: morning, am: morning, pagi: morning },
  ...{ 오후: afternoon, 午後: afternoon, 下午: afternoon, pm: afternoon },
  ...{ 晚上: night, malam: night },
}
const part = `(${Object.keys(partsOfDay).join('|')})`

/** An occasion such as "오후 07:30", "7:30 PM" or "19:30" names the time for a reminder. */
const timeRegex = new RegExp(`^(?:${part} ?)?(\\d\\d?):([0-5]\\d)(?: ?${part})?$`, 'i')

/** That time as "19:30"; null for every other occasion, and for hours that the noon rules out. */
export function readClockTime(occasion: string): string | null {
  const [, before, hour, minute, after] = timeRegex.exec(occasion.trim()) ?? []
  if (!hour) return null
  const named = partsOfDay[(before ?? after ?? '').toLowerCase()]
  const hours = named && hour === '12' ? named.twelve : Number(hour) + (named?.others ?? 0)
  return hours < 24 ? formatClockTime(hours, Number(minute)) : null
}
