import { addDays, daysBetween, getHomeWeekStartDate } from '#/domain/dates'
import type { DayOfTheWeek } from '#/domain/language'
import { chunkArray } from '#/domain/lists'
import type { RoutineRecord } from '#/domain/routines/routine-record'

/** Whole days, both ends included. */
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

/** The day's month, or the one so many later. */
export const monthOf = (day: Date, later = 0): Period => ({
  startDate: new Date(day.getFullYear(), day.getMonth() + later, 1),
  finishDate: new Date(day.getFullYear(), day.getMonth() + later + 1, 0),
})

/** The period widened to whole weeks, as a calendar draws it. */
export const wholeWeeksOf = (period: Period, weekStartsOn: DayOfTheWeek): Period => ({
  startDate: weekOf(period.startDate, weekStartsOn).startDate,
  finishDate: weekOf(period.finishDate, weekStartsOn).finishDate,
})

export function calendarWeeksOf(period: Period, weekStartsOn: DayOfTheWeek): Date[][] {
  const { startDate, finishDate } = wholeWeeksOf(period, weekStartsOn)
  return chunkArray(daysBetween(startDate, finishDate), 7)
}

/** The first days of the months, newest first. A span that ends before it begins has one month. */
export function listMonths(first: Date, last: Date): Date[] {
  const later = (last.getFullYear() - first.getFullYear()) * 12 + last.getMonth() - first.getMonth()
  const length = Math.max(later, 0) + 1
  return Array.from({ length }, (_, index) => monthOf(first, length - 1 - index).startDate)
}

/** Of the copies with one key, the one changed last; at the same time, the later in the list. */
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
