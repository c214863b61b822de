import { addDays, daysBetween, getHomeWeekStartDate } from '#/domain/dates'
import type { DayOfTheWeek } from '#/domain/language'
import { chunkArray } from '#/domain/lists'
import type { RoutineRecord } from '#/domain/routines/routine-record'

/** Both dates are included. */
export interface Period {
  startDate: Date
  finishDate: Date
}

export const holds = ({ startDate, finishDate }: Period, day: Date): boolean =>
  day >= startDate && day <= finishDate

export function weekOf(day: Date, weekStartsOn: DayOfTheWeek): Period {
  const startDate = getHomeWeekStartDate(weekStartsOn, day)
  return { startDate, finishDate: addDays(startDate, 6) }
}

/** The month of the day, or the month that is `later` months after it. */
export const monthOf = (day: Date, later = 0): Period => ({
  startDate: new Date(day.getFullYear(), day.getMonth() + later, 1),
  finishDate: new Date(day.getFullYear(), day.getMonth() + later + 1, 0),
})

/** Extends the period to whole weeks, as a calendar shows it. */
export const wholeWeeksOf = (period: Period, weekStartsOn: DayOfTheWeek): Period => ({
  startDate: weekOf(period.startDate, weekStartsOn).startDate,
  finishDate: weekOf(period.finishDate, weekStartsOn).finishDate,
})

export function calendarWeeksOf(period: Period, weekStartsOn: DayOfTheWeek): Date[][] {
  const { startDate, finishDate } = wholeWeeksOf(period, weekStartsOn)
  return chunkArray(daysBetween(startDate, finishDate), 7)
}

/** The first day of each month, newest first. If `last` is before `first`, there is one month. */
export function listMonths(first: Date, last: Date): Date[] {
  const later = (last.getFullYear() - first.getFullYear()) * 12 + last.getMonth() - first.getMonth()
  const length = Math.max(later, 0) + 1
  return Array.from({ length }, (_, index) => monthOf(first, length - 1 - index).startDate)
}

/** Keeps the last updated item for each key. If the times are equal, the later item wins. */
export function keepNewest<Item extends { updatedAt: Date }>(
  items: readonly Item[],
  keyOf: (item: Item) => string,
): Item[] {
  const newest = new Map<string, Item>()
  for (const item of items) {
    const known = newest.get(keyOf(item))
    if (!known || known.updatedAt <= item.updatedAt) newest.set(keyOf(item), item)
  }
  return [...newest.values()]
}

export const keepNewestRecords = (records: readonly RoutineRecord[]): RoutineRecord[] =>
  keepNewest(records, ({ routineId, date }) => `${routineId}/${+date}`)
