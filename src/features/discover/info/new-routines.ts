import { RecurrenceFrequency } from '#/domain/enums'
import type { RoutineSetRoutineInfo } from '#/features/discover/content/routine-set'
import { summarizeRecurrence } from '#/features/routine-editing/recurrence/summary'
import { getCurrentLanguage } from '#/localization/translation'
import { makeRoutine } from '#/store/make-routine'
import type { CreateRoutinePayload } from '#/store/slices/routine'

/** Returns the weekdays or the number of times a week. Returns an empty text for daily routines. */
export function describeDays({ recurrenceDays, recurrenceTimes }: RoutineSetRoutineInfo): string {
  if (recurrenceDays.length === 7 && recurrenceTimes === null) return ''
  const weekly = {
    recurrenceFrequency: RecurrenceFrequency.Weekly,
    recurrenceInterval: 1,
    recurrenceDays,
    recurrenceTimes,
    recurrenceMonthDay: [],
    recurrenceMonth: [],
  }
  return summarizeRecurrence(weekly, getCurrentLanguage())
}

/** Turns a set's routines into weekly routines of the person. */
export const getNewRoutines = (
  userUid: string,
  routines: RoutineSetRoutineInfo[],
  now: Date,
): CreateRoutinePayload[] =>
  routines.map(({ category, times, recurrenceDays, ...routine }, position) =>
    makeRoutine(
      {
        ...routine,
        userUid,
        category: [category],
        time: times,
        recurrenceDay: recurrenceDays,
        order: now.getTime() + position,
      },
      now,
    ),
  )
