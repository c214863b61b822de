import { addDays, formatDateId, startOfDay } from '#/domain/dates'
import { RoutineRecordStatus } from '#/domain/enums'
import { formatRecurrenceDay } from './recurrence-day'
import type { Routine } from './routine'
import type { RoutineRecord } from './routine-record'
import type { RoutineRecordTemplate } from './routine-record-template'
import { RoutineVariant } from './routine-variant'

// A challenge is a routine with a goal: a number of successes, or a last day.

/** A finish date is the first day on which the routine no longer runs. */
export const getChallengeFinishDate = (lastDay: Date): Date => addDays(lastDay, 1)

interface ChallengeState {
  today?: Date
  variant: RoutineVariant
  lastVisibleDate: Date | null
  /** By date, `yyyy-MM-dd`. */
  records: Readonly<Record<string, RoutineRecord>>
}

const isRecorded = (record: RoutineRecord | undefined): boolean =>
  record !== undefined &&
  record.status !== RoutineRecordStatus.empty &&
  record.status !== RoutineRecordStatus.private

export function isChallengeFinished({
  variant,
  lastVisibleDate,
  records,
  today = startOfDay(new Date()),
}: ChallengeState): boolean {
  if (!lastVisibleDate) return false
  if (variant !== RoutineVariant.PeriodChallenge) return variant === RoutineVariant.CountChallenge
  const isLastDay = today.getTime() === lastVisibleDate.getTime()
  return today > lastVisibleDate || (isLastDay && isRecorded(records[formatDateId(today)]))
}

/** The last day of the challenge that falls on one of its weekdays. */
function lastScheduledDay(first: Date, last: Date, recurrenceDay: string[]): Date | undefined {
  const weekdays = recurrenceDay.map(formatRecurrenceDay)
  for (let daysBack = 0; daysBack < 7; daysBack++) {
    const day = addDays(last, -daysBack)
    if (day >= first && weekdays.includes(day.getDay())) return day
  }
  return undefined
}

/** `PERIOD_1` to `PERIOD_3`: all days, at least 80%, or fewer. Text keys contain these names. */
export type ChallengeResult = 'COUNT_1' | `PERIOD_${1 | 2 | 3}`

/** The result if this record completes the challenge, or else null. */
export function getChallengeResult(
  { variant, goalCount, startDate, finishDate }: Routine,
  { date, status }: RoutineRecord,
  { recurrenceDay }: RoutineRecordTemplate,
  successCount: number,
): ChallengeResult | null {
  if (!goalCount || status === RoutineRecordStatus.empty) return null
  if (variant === RoutineVariant.CountChallenge)
    return successCount === goalCount ? 'COUNT_1' : null

  if (variant !== RoutineVariant.PeriodChallenge || !startDate || !finishDate) return null
  const last = lastScheduledDay(startDate, addDays(finishDate, -1), recurrenceDay)
  if (last?.getTime() !== date.getTime()) return null
  const rate = successCount / goalCount
  if (rate === 1) return 'PERIOD_1'
  return rate >= 0.8 ? 'PERIOD_2' : 'PERIOD_3'
}
