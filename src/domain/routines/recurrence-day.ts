import { addDays, daysBetween } from '#/domain/dates'
import { isSomeEnum } from '#/domain/enums'

/** Plain weekdays. The type also allows the n-th or last weekday of a month, such as `2TU`. */
export const RecurrenceDay = {
  Sunday: 'SU',
  Monday: 'MO',
  Tuesday: 'TU',
  Wednesday: 'WE',
  Thursday: 'TH',
  Friday: 'FR',
  Saturday: 'SA',
} as const

export type RecurrenceWeekday = (typeof RecurrenceDay)[keyof typeof RecurrenceDay]
/** -1 is the last one in the month. */
export type WeekdayPosition = 1 | 2 | 3 | 4 | 5 | -1
export type RecurrenceDay = RecurrenceWeekday | `${WeekdayPosition}${RecurrenceWeekday}`

/** Indexed by weekday number, Sunday first. */
export const RECURRENCE_WEEKDAYS: readonly RecurrenceWeekday[] = Object.values(RecurrenceDay)

export const isRecurrenceWeekday = isSomeEnum(RecurrenceDay)

export const parseRecurrenceDay = (weekday: number): RecurrenceWeekday =>
  RECURRENCE_WEEKDAYS[weekday] ?? RecurrenceDay.Monday

export const formatRecurrenceDay = (day: string): number => {
  const weekday = RECURRENCE_WEEKDAYS.indexOf(day as RecurrenceWeekday)
  return weekday < 0 ? 1 : weekday
}

export const getRealStartDate = (startDate: Date, recurrenceDays: RecurrenceDay[]) =>
  daysBetween(startDate, addDays(startDate, 6)).find(day =>
    recurrenceDays.includes(parseRecurrenceDay(day.getDay())),
  )
