import { addDays } from 'date-fns/addDays'
import { endOfMonth } from 'date-fns/endOfMonth'
import { isSameMonth } from 'date-fns/isSameMonth'
import { startOfToday } from 'date-fns/startOfToday'
import { startOfWeek } from 'date-fns/startOfWeek'
import { type DayOfTheWeek, formatDayOfTheWeek } from '#/domain/language'

export interface CalendarDay {
  day: number
  /** False for days of the previous or next month. */
  isActive: boolean
  isToday: boolean
  /** Local midnight. */
  date: Date
}

type WeekStart = 0 | 1 | 2 | 3 | 4 | 5 | 6

/** All weeks of a month (1 to 12), filled up with days of the previous and next month. */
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
