import { addDays } from 'date-fns/addDays'
import { endOfMonth } from 'date-fns/endOfMonth'
import { isSameMonth } from 'date-fns/isSameMonth'
import { startOfToday } from 'date-fns/startOfToday'
import { startOfWeek } from 'date-fns/startOfWeek'
import { type DayOfTheWeek, formatDayOfTheWeek } from '#/domain/language'

export interface CalendarDay {
  /** The day of the month. */
  day: number
  /** The day lies in the month that was asked for. */
  isActive: boolean
  isToday: boolean
  /** Local midnight. */
  date: Date
}

type WeekStart = 0 | 1 | 2 | 3 | 4 | 5 | 6

/** The whole weeks that hold a month (1 to 12). */
export function getMonthWeeks(
  year: number,
  month: number,
  weekStartsOn: DayOfTheWeek,
): CalendarDay[][] {
  const firstDay = new Date(year, month - 1, 1)
  const lastDay = endOfMonth(firstDay)
  const today = startOfToday().getTime()
  const start = startOfWeek(firstDay, {
    weekStartsOn: formatDayOfTheWeek(weekStartsOn) as WeekStart,
  })

  const weeks: CalendarDay[][] = []
  for (let weekStart = start; weekStart <= lastDay; weekStart = addDays(weekStart, 7)) {
    weeks.push(
      Array.from({ length: 7 }, (_, index) => {
        const date = addDays(weekStart, index)
        return {
          day: date.getDate(),
          isActive: isSameMonth(date, firstDay),
          isToday: date.getTime() === today,
          date,
        }
      }),
    )
  }
  return weeks
}

export const useCalendar = (year: number, month: number, weekStartsOn: DayOfTheWeek) => ({
  weeks: getMonthWeeks(year, month, weekStartsOn),
})
