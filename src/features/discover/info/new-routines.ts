import { firstDay, startOfDay } from '#/domain/dates'
import { RecurrenceFrequency } from '#/domain/enums'
import { Routine } from '#/domain/routines/routine'
import { RoutineVariant } from '#/domain/routines/routine-variant'
import type { RoutineSetRoutineInfo } from '#/features/discover/content/routine-set'
import { summarizeRecurrence } from '#/features/routine-editing/recurrence/summary'
import { getCurrentLanguage } from '#/localization/translation'
import type { CreateRoutinePayload } from '#/store/slices/routine'

/** The days or the times a week of a set's routine; nothing for an everyday one. */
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

/** A set's routines as a person's own weekly ones, in the given order. */
export const getNewRoutines = (
  userUid: string,
  routines: RoutineSetRoutineInfo[],
  now: Date,
): CreateRoutinePayload[] =>
  routines.map((routine, position) => ({
    id: Routine.generateId(),
    userUid,
    routineVariant: routine.routineVariant ?? RoutineVariant.Basic,
    title: routine.title,
    occasion: routine.occasion,
    reason: '',
    icon: routine.icon,
    category: [routine.category],
    time: routine.times,
    recurrenceFrequency: RecurrenceFrequency.Weekly,
    recurrenceInterval: 1,
    recurrenceDay: routine.recurrenceDays,
    recurrenceTimes: routine.recurrenceTimes,
    recurrenceMonthDay: [],
    recurrenceMonth: [],
    recurrenceStartedAt: routine.recurrenceStartedAt ?? firstDay(),
    highlightColor: routine.highlightColor || null,
    isAlarmEnabled: routine.isAlarmEnabled,
    isSoundAlarm: false,
    alarmTime: routine.alarmTime,
    isSecret: false,
    order: now.getTime() + position,
    goalCount: routine.goalCount || null,
    successCount: routine.successCount ?? null,
    startDate: routine.startDate ?? startOfDay(now),
    finishDate: routine.finishDate ?? null,
    partyId: routine.partyId ?? null,
  }))
