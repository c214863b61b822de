/*
 * Decides whether a version of a routine falls on a day. The first question about a version turns
 * its recurrence fields into a test function, which is kept for that version object and answers
 * later questions. Daily rules just need the distance from the start to be a multiple of the
 * interval. The other rules measure that distance in weeks, months or years and also need the day
 * to be among the chosen ones.
 */
import { addDays, dayNumber } from '#/domain/dates'
import { RecurrenceFrequency } from '#/domain/enums'
import { isRecurrenceWeekday, RECURRENCE_WEEKDAYS } from './recurrence-day'
import type { RoutineRecordTemplate } from './routine-record-template'

type DayTest = (date: Date) => boolean

/** Consecutive numbers. Weeks begin on Sunday here, regardless of the user's setting. */
const weekNumber = (date: Date): number => Math.floor((dayNumber(date) + 4) / 7)
/**
 * December 2024 is 24299 and January 2025 is 24300, so distances run on over the turn of the year.
 */
const monthNumber = (date: Date): number => date.getFullYear() * 12 + date.getMonth()
const yearNumber = (date: Date): number => date.getFullYear()

/**
 * No month has fewer than 28 days, so the first check spares early days the date arithmetic. With
 * a count of 7, 24 June reaches 1 July and is in, but 23 June is not.
 */
const isInLastDaysOfMonth = (date: Date, count: number): boolean =>
  date.getDate() + count > 28 && addDays(date, count).getMonth() !== date.getMonth()

const isDayOfMonth =
  (days: number[]): DayTest =>
  date =>
    days.includes(date.getDate()) || (days.includes(-1) && isInLastDaysOfMonth(date, 1))

/** Codes such as `2TU` and `-1FR` name weekdays of a month. */
function isWeekdayOfMonth(codes: string[]): DayTest {
  const named = codes.map(code => {
    const weekday = code.slice(-2)
    if (!isRecurrenceWeekday(weekday)) throw new Error('존재하지 않는 반복주기 입니다.')
    // '2TU' gives position 2, matching days 8 to 14. A plain 'MO' gives 0, which matches nothing,
    // as the quotient below starts at 1.
    return { weekday: RECURRENCE_WEEKDAYS.indexOf(weekday), position: Number(code.slice(0, -2)) }
  })
  return date =>
    named.some(
      ({ weekday, position }) =>
        weekday === date.getDay() &&
        (position === -1
          ? isInLastDaysOfMonth(date, 7)
          : position === Math.ceil(date.getDate() / 7)),
    )
}

function readRecurrence(template: RoutineRecordTemplate): DayTest {
  const { recurrenceInterval, recurrenceDay, recurrenceMonthDay, recurrenceMonth } = template

  /** Every n-th day, week, month or year, counted from the anchor in both directions. */
  const inTurn = (numberOf: (date: Date) => number): DayTest => {
    const anchor = numberOf(template.recurrenceStartedAt)
    return date => {
      // Negative before the anchor: -4 % 2 is -0, which equals 0. The separate test for 0 keeps
      // the anchor's own turn when the interval is 0 and the remainder NaN.
      const distance = numberOf(date) - anchor
      return distance === 0 || distance % recurrenceInterval === 0
    }
  }

  switch (template.recurrenceFrequency) {
    case RecurrenceFrequency.Daily:
      return inTurn(dayNumber)
    case RecurrenceFrequency.Weekly: {
      const isWeekInTurn = inTurn(weekNumber)
      return date =>
        recurrenceDay.includes(RECURRENCE_WEEKDAYS[date.getDay()]) && isWeekInTurn(date)
    }
    case RecurrenceFrequency.Monthly: {
      const isMonthInTurn = inTurn(monthNumber)
      // Month days win over weekday codes; if both lists are empty, nothing is due.
      const isChosenDay =
        recurrenceMonthDay.length > 0
          ? isDayOfMonth(recurrenceMonthDay)
          : isWeekdayOfMonth(recurrenceDay)
      return date => isMonthInTurn(date) && isChosenDay(date)
    }
    case RecurrenceFrequency.Yearly: {
      const isYearInTurn = inTurn(yearNumber)
      const isChosenDay = recurrenceDay.length > 0 ? isWeekdayOfMonth(recurrenceDay) : () => true
      return date =>
        isYearInTurn(date) &&
        (recurrenceMonth.length === 0 || recurrenceMonth.includes(date.getMonth())) &&
        isChosenDay(date)
    }
    default:
      return () => false
  }
}

/** Versions never change, so each one is parsed only once. */
const readRecurrences = new WeakMap<RoutineRecordTemplate, DayTest>()

/** Whether a version schedules its routine on that day. */
export function isWithinRecurrenceDay({
  date,
  targetTemplate,
}: {
  date: Date
  targetTemplate: RoutineRecordTemplate
}): boolean {
  let isScheduled = readRecurrences.get(targetTemplate)
  if (!isScheduled) {
    isScheduled = readRecurrence(targetTemplate)
    // A version that fails to parse is not stored, so it throws again on the next call.
    readRecurrences.set(targetTemplate, isScheduled)
  }
  return isScheduled(date)
}
