import { firstDay, startOfDay } from '#/domain/dates'
import { RecurrenceFrequency } from '#/domain/enums'
import { Routine } from '#/domain/routines/routine'
import { RoutineVariant } from '#/domain/routines/routine-variant'
import type { RoutineSetRoutineInfo } from '#/features/discover/content/routine-set'
import type { CreateRoutinePayload } from '#/store/slices/routine'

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
