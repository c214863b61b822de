/*
 * Works out whether a date is scheduled from the pattern alone, without keeping a list of
 * occurrences. The period that holds the date must be a whole number of intervals away from the
 * anchor's period, counted in days, weeks, months or years. For frequencies other than daily, the
 * date must also fit the lists of weekdays, month days or months.
 */
import { addDays, dayNumber } from './dates'
import { RecurrenceFrequency } from './enums'
import { isRecurrenceWeekday, parseRecurrenceDay } from './recurrence-day'
import type { RoutineRecordTemplate } from './routine-record-template'

type Recurrence = Pick<
  RoutineRecordTemplate,
  | 'recurrenceFrequency'
  | 'recurrenceInterval'
  | 'recurrenceDay'
  | 'recurrenceMonthDay'
  | 'recurrenceMonth'
  | 'recurrenceStartedAt'
>

/** Numbers the weeks without gaps. They begin on Sunday, whatever week the user sees. */
const weekNumber = (date: Date): number => Math.floor((dayNumber(date) + 4) / 7)
const monthNumber = (date: Date): number => date.getFullYear() * 12 + date.getMonth()
const yearNumber = (date: Date): number => date.getFullYear()

/**
 * In a month of 31 days, the 24th plus 7 is still the 31st, but the 25th plus 7 is in the next
 * month.
 */
const isLastWeekOfMonth = (date: Date): boolean => addDays(date, 7).getMonth() !== date.getMonth()
const isLastDayOfMonth = (date: Date): boolean => addDays(date, 1).getDate() === 1

/** Whether the date is the n-th or last weekday of its month that the code (`2TU`, `-1FR`) names. */
function isWeekdayOfMonth(date: Date, code: string): boolean {
  const weekday = code.slice(-2)
  if (!isRecurrenceWeekday(weekday)) throw new Error('존재하지 않는 반복주기 입니다.')
  if (weekday !== parseRecurrenceDay(date.getDay())) return false
  // `2TU` gives 2, which fits the 8th to the 14th, as 8 / 7 and 14 / 7 both round up to 2.
  const position = Number(code.slice(0, -2))
  return position === -1 ? isLastWeekOfMonth(date) : position === Math.ceil(date.getDate() / 7)
}

const isDayOfMonth = (date: Date, days: number[]): boolean =>
  days.includes(date.getDate()) || (days.includes(-1) && isLastDayOfMonth(date))

/** Whether a version of a routine schedules that day. Days before its anchor follow the pattern too. */
export function isWithinRecurrenceDay({
  date,
  targetTemplate,
}: {
  date: Date
  targetTemplate: Recurrence
}): boolean {
  const {
    recurrenceFrequency,
    recurrenceInterval,
    recurrenceDay,
    recurrenceMonthDay,
    recurrenceMonth,
    recurrenceStartedAt,
  } = targetTemplate

  const isInTurn = (numberOf: (date: Date) => number): boolean => {
    const distance = numberOf(date) - numberOf(recurrenceStartedAt)
    // Before the anchor the distance is negative, but -4 % 2 is -0, which equals 0. The first
    // check keeps the anchor's own period in turn even if the interval is 0, as 0 % 0 is NaN.
    return distance === 0 || distance % recurrenceInterval === 0
  }
  const isOneOfTheWeekdays = () => recurrenceDay.some(code => isWeekdayOfMonth(date, code))

  switch (recurrenceFrequency) {
    case RecurrenceFrequency.Daily:
      return isInTurn(dayNumber)
    case RecurrenceFrequency.Weekly:
      return recurrenceDay.includes(parseRecurrenceDay(date.getDay())) && isInTurn(weekNumber)
    case RecurrenceFrequency.Monthly:
      // Month days win over weekday codes if both are given. If both lists are empty, no day fits.
      return (
        isInTurn(monthNumber) &&
        (recurrenceMonthDay.length > 0
          ? isDayOfMonth(date, recurrenceMonthDay)
          : isOneOfTheWeekdays())
      )
    case RecurrenceFrequency.Yearly:
      // Here an empty list sets no limit, unlike in the weekly case. Months count from 0, as
      // `getMonth` does.
      return (
        isInTurn(yearNumber) &&
        (recurrenceMonth.length === 0 || recurrenceMonth.includes(date.getMonth())) &&
        (recurrenceDay.length === 0 || isOneOfTheWeekdays())
      )
    default:
      return false
  }
}
