/** The rules for picking routines. Rows with the same title are the same routine. */
import type { CounselOnboardingRoutine as Row } from '#/assets/suggestions/counsel'
import { parseRoutineTime } from '#/domain/enums'
import { DEFAULT_ICON } from '#/domain/routines/routine-record-template'
import { parseRoutineVariant, RoutineVariant } from '#/domain/routines/routine-variant'
import { makeRoutine } from '#/store/make-routine'
import type { CreateRoutinePayload } from '#/store/slices/routine'

const TIMES = ['morning', 'day', 'night']

export const holds = (rows: readonly { title: string }[], { title }: Row): boolean =>
  rows.some(row => row.title === title)

const byOrder = (rows: readonly Row[]): Row[] =>
  [...rows].sort((one, other) => Number(one.order) - Number(other.order))

/** Returns the new selection, or null if it would exceed the limit. */
export function toggle(selection: readonly Row[], row: Row, limit: number): Row[] | null {
  if (holds(selection, row)) return selection.filter(({ title }) => title !== row.title)
  return selection.length < limit ? byOrder([...selection, row]) : null
}

/** People who already have routines can start with more. */
export const getPickLimit = (ongoingCount: number): number => [4, 4, 5, 6][ongoingCount] ?? 8

/** Suggested and current routines without duplicates, from morning to night. */
export const getOfferedRoutines = (suggested: readonly Row[], ongoing: readonly Row[]): Row[] =>
  [...suggested, ...ongoing.filter(row => !holds(suggested, row))].sort(
    (one, other) => TIMES.indexOf(one.time) - TIMES.indexOf(other.time),
  )

/** Converts the picked rows to routines that start today. */
export const toFirstRoutines = (
  picked: readonly Row[],
  userUid: string,
  now: Date,
): CreateRoutinePayload[] =>
  byOrder(picked).map(row =>
    makeRoutine(
      {
        userUid,
        routineVariant:
          row.variant === 'weekly' ? RoutineVariant.Basic : parseRoutineVariant(row.variant),
        title: row.title,
        occasion: row.occasion,
        icon: row.emoji || DEFAULT_ICON,
        category: [row.category_title],
        time: [parseRoutineTime(row.time)],
        order: Number(row.order),
        isAlarmEnabled: row.isAlarmEnabled,
        alarmTime: row.alarmTime || null,
        recurrenceTimes: row.variant === 'weekly' ? 2 : null,
      },
      now,
    ),
  )
