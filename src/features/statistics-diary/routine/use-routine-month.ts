/*
 * Loads what the statistics screen shows for one routine and month. The records and templates are
 * read together, and the days of the calendar's weeks are calculated from them. The charts' values
 * come from the stored records, the memos from the calculated days.
 */
import { addMonths } from 'date-fns/addMonths'
import { areConfirmed } from '#/data/answers'
import { core } from '#/data/core'
import { readInTime } from '#/data/records'
import { formatDateId } from '#/domain/dates'
import { DayOfTheWeek } from '#/domain/language'
import type { UserProfile } from '#/domain/people/user-profile'
import type { Routine } from '#/domain/routines/routine'
import { calculateRoutineRecords } from '#/domain/routines/routine-days'
import { isTrackRoutine, RoutineVariant } from '#/domain/routines/routine-variant'
import { getTrackedValues } from '#/domain/statistics/charts'
import { holds, type Period, wholeWeeksOf } from '#/domain/statistics/periods'
import { useAppSelector } from '#/store/hooks'
import { useLoad } from '#/ui/screen/use-load'

/** Pages and words are summed up by month and have a chart of these sums. */
export const isSummed = ({ variant }: Routine): boolean =>
  variant === RoutineVariant.Book || variant === RoutineVariant.Vocabulary

/**
 * For a Book routine shown in June, the records are read from January on, which makes six months;
 * for other tracked routines, from May on. Both starts lie before the calendar's first week, where
 * the read begins for untracked routines.
 */
async function loadMonth(routine: Routine, month: Period, user: UserProfile) {
  const { startDate: start, finishDate: end } = wholeWeeksOf(month, user.weekStartsOn)
  const bounds = { userUid: user.userUid, routineId: routine.id }
  // The charts also show earlier months.
  const dateGte = isTrackRoutine(routine.variant)
    ? addMonths(month.startDate, isSummed(routine) ? -5 : -1)
    : start
  const [records, templates] = await Promise.all([
    core.routineRecord.listByRoutineId({ ...bounds, dateGte, dateLte: end }, readInTime),
    core.routineRecordTemplate.list(bounds, readInTime),
  ])
  // These days include those of neighbouring months, so the memos below are filtered by month
  // again.
  const days = calculateRoutineRecords({ start, end, routine, records, templates, user })
  // If two records share a date id, the later one in the list wins.
  const byDay = (list: typeof days) =>
    Object.fromEntries(list.map(record => [formatDateId(record.date), record]))
  return {
    /** One for each day of the calendar's weeks. */
    routineRecords: byDay(days),
    storedRecords: byDay(records),
    values: getTrackedValues(records),
    memos: days.filter(({ date, longMemo }) => longMemo && holds(month, date)).reverse(),
    isConfirmed: areConfirmed([records, templates]),
  }
}

export function useRoutineMonth(routine: Routine, month: Period) {
  const profile = useAppSelector(({ user }) => user.profile)
  const weekStartsOn = profile?.weekStartsOn ?? DayOfTheWeek.Sunday
  // The first weekday is part of the key because it changes which days are loaded.
  const key = `${routine.id}/${+month.startDate}/${weekStartsOn}`
  const data = useLoad(key, () => loadMonth(routine, month, profile!))
  return { data, weekStartsOn, nickname: profile?.nickname }
}
