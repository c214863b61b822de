/*
 * Translates between the two wheels of an editor, a position and a kind of day, and the stored
 * pair of weekday codes and month days. One function writes the pair; three others read it back to
 * choose the editor's variant, position and day. The readers share the rule that a lone month day
 * of -1 means the last day of the month, and they check it before the weekday codes.
 */
import { isSomeEnum } from '#/domain/enums'
import {
  isRecurrenceWeekday,
  RecurrenceDay,
  type RecurrenceWeekday,
  type WeekdayPosition,
} from './recurrence-day'

/**
 * The choices of the monthly and yearly editors, such as "third" and "Tuesday", and their
 * conversion to and from stored recurrences.
 */
export enum MonthlyRecurrenceVaraint {
  MonthDay = 'month-day',
  RecurrenceDay = 'recurrence-day',
}

const RecurrenceDayNumericVariant = {
  FIRST: 1,
  SECOND: 2,
  THIRD: 3,
  FOURTH: 4,
  FIFTH: 5,
  LAST: -1,
} as const satisfies Record<string, WeekdayPosition>

/** In the order of the editors' wheels, like the list of weekdays below. */
export const RECURRENCE_DAY_NUMERIC_VARIANT_LIST = Object.values(RecurrenceDayNumericVariant)

const isRecurrenceDayNumericVariant = isSomeEnum(RecurrenceDayNumericVariant)

export const RecurrenceDayWeekDayVariant = {
  ...RecurrenceDay,
  DAY: 'DAY',
  WEEKDAYS: 'WEEKDAYS',
  WEEKEND: 'WEEKEND',
} as const

export type RecurrenceDayWeekDayVariant =
  (typeof RecurrenceDayWeekDayVariant)[keyof typeof RecurrenceDayWeekDayVariant]

export const RECURRENCE_DAY_WEEK_DAY_VARIANT_LIST = Object.values(RecurrenceDayWeekDayVariant)

interface StoredCondition {
  recurrenceDays: RecurrenceDay[]
  recurrenceMonthDay: number[]
}

const weekend: RecurrenceWeekday[] = [RecurrenceDay.Saturday, RecurrenceDay.Sunday]
const workdays: RecurrenceWeekday[] = [
  RecurrenceDay.Monday,
  RecurrenceDay.Tuesday,
  RecurrenceDay.Wednesday,
  RecurrenceDay.Thursday,
  RecurrenceDay.Friday,
]

/** Converts the choice in an editor's two wheels to its stored form. */
export function formatRecurrenceCondition(
  position: WeekdayPosition,
  choice: RecurrenceDayWeekDayVariant,
): StoredCondition {
  // A day of any kind is stored as a month day: position 3 gives [3], and -1 gives [-1], the last
  // day.
  if (choice === RecurrenceDayWeekDayVariant.DAY)
    return { recurrenceDays: [], recurrenceMonthDay: [position] }
  const weekdays =
    choice === RecurrenceDayWeekDayVariant.WEEKDAYS
      ? workdays
      : choice === RecurrenceDayWeekDayVariant.WEEKEND
        ? weekend
        : [choice]
  // Position 2 with WEEKEND becomes ['2SA', '2SU'], the second Saturday and the second Sunday of
  // the month.
  return {
    recurrenceDays: weekdays.map((weekday): RecurrenceDay => `${position}${weekday}`),
    recurrenceMonthDay: [],
  }
}

const isLastDay = (monthDays: number[]): boolean => monthDays.length === 1 && monthDays[0] === -1

export const initializeMonthlyRecurrenceVariant = ({
  recurrenceDays,
  recurrenceMonthDay,
}: StoredCondition): MonthlyRecurrenceVaraint =>
  isLastDay(recurrenceMonthDay) || recurrenceDays.length > 0
    ? MonthlyRecurrenceVaraint.RecurrenceDay
    : MonthlyRecurrenceVaraint.MonthDay

export function initializeMonthlyNumericVariant({
  recurrenceDays,
  recurrenceMonthDay,
}: StoredCondition): WeekdayPosition {
  if (isLastDay(recurrenceMonthDay)) return RecurrenceDayNumericVariant.LAST
  if (recurrenceDays.length === 0) return RecurrenceDayNumericVariant.FIRST
  // Dropping the two weekday letters leaves the position: '-1FR' gives -1. A plain 'MO' leaves an
  // empty text, which becomes 0 and throws.
  const position = Number(recurrenceDays[0].slice(0, -2))
  if (!isRecurrenceDayNumericVariant(position)) throw new Error('존재하지 않는 반복주기 입니다')
  return position
}

export function initializeMonthlyWeekDayVariant({
  recurrenceDays,
  recurrenceMonthDay,
}: StoredCondition): RecurrenceDayWeekDayVariant {
  if (isLastDay(recurrenceMonthDay)) return RecurrenceDayWeekDayVariant.DAY
  const weekdays = recurrenceDays.map(code => code.slice(-2))
  if (!weekdays.every(isRecurrenceWeekday)) throw new Error('존재하지 않는 반복주기 입니다.')
  // This has to precede the group tests below, since every() is true for an empty list and would
  // give WEEKDAYS.
  if (weekdays.length === 0) return RecurrenceDayWeekDayVariant.Sunday
  if (weekdays.length === 1) return weekdays[0]
  // Part of a group is enough: ['1MO', '1TU'] shows as WEEKDAYS, while a mix such as ['1MO',
  // '1SA'] falls through to Sunday.
  if (weekdays.every(weekday => workdays.includes(weekday)))
    return RecurrenceDayWeekDayVariant.WEEKDAYS
  if (weekdays.every(weekday => weekend.includes(weekday)))
    return RecurrenceDayWeekDayVariant.WEEKEND
  return RecurrenceDayWeekDayVariant.Sunday
}
