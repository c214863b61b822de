import { addDays, daysBetween, formatClockTime, startOfDay } from '#/domain/dates'
import type { UserProfile } from '#/domain/people/user-profile'
import { getChallengeFinishDate } from './challenge'
import { isWithinRecurrenceDay } from './recurrence'
import type { RoutineRecordTemplate } from './routine-record-template'
import { isChallengeRoutine, type RoutineVariant } from './routine-variant'

type Starts = Pick<UserProfile, 'startedAt' | 'restStartDate' | 'restFinishDate'>

const later = (first: Date, second: Date): Date => (first > second ? first : second)

/** Nothing new starts while the person rests. */
function firstDayAfterRest(profile: Starts | null, today: Date): Date | null {
  const { restStartDate, restFinishDate } = profile ?? {}
  return restStartDate && restFinishDate && restStartDate <= today
    ? later(today, addDays(restFinishDate, 1))
    : null
}

/** The first day on which a new routine can start. */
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

/** The finish date of a challenge is the day after its last day. */
export const getFinishDate = (lastDay: Date | null, variant: RoutineVariant): Date | null =>
  lastDay && isChallengeRoutine(variant) ? getChallengeFinishDate(lastDay) : lastDay

/** On how many days a challenge is due. */
export const countChallengeDays = (
  first: Date,
  last: Date,
  recurrence: RoutineRecordTemplate,
): number =>
  daysBetween(first, last).filter(date =>
    isWithinRecurrenceDay({ date, targetTemplate: recurrence }),
  ).length

/** The form starts with an emoji as the title, which is not a name yet. */
export const isNameless = (title: string): boolean => !/[\p{L}\p{N}]/u.test(title)

/** The title begins with the emoji that marks a success. */
export function replaceIconInTitle(title: string, previous: string, icon: string): string {
  if (previous && title.startsWith(previous)) return icon + title.slice(previous.length)
  return `${icon} ${title}`
}

interface PartOfDay {
  twelve: number
  /** Added to all hours except 12. */
  others: number
}

const morning: PartOfDay = { twelve: 0, others: 0 }
const afternoon: PartOfDay = { twelve: 12, others: 12 }
const night: PartOfDay = { twelve: 0, others: 12 }

/** Words before or after a time in languages with a 12-hour clock. */
const partsOfDay: Record<string, PartOfDay> = {
  ...{ 오전: morning, 午前: morning, 上午: morning, am: morning, pagi: morning },
  ...{ 오후: afternoon, 午後: afternoon, 下午: afternoon, pm: afternoon },
  ...{ 晚上: night, malam: night },
}
const part = `(${Object.keys(partsOfDay).join('|')})`

/** Matches occasions such as "오후 07:30", "7:30 PM" and "19:30". */
const timeRegex = new RegExp(`^(?:${part} ?)?(\\d\\d?):([0-5]\\d)(?: ?${part})?$`, 'i')

/** Returns a time such as "19:30", or null for other occasions and for hours such as "13:00 PM". */
export function readClockTime(occasion: string): string | null {
  const [, before, hour, minute, after] = timeRegex.exec(occasion.trim()) ?? []
  if (!hour) return null
  const named = partsOfDay[(before ?? after ?? '').toLowerCase()]
  const hours = named && hour === '12' ? named.twelve : Number(hour) + (named?.others ?? 0)
  return hours < 24 ? formatClockTime(hours, Number(minute)) : null
}
