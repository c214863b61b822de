/**
 * The store holds what it has loaded of the visible week and of the weeks around it, so that a week
 * that comes back stands at once.
 */
import { addDays } from '#/domain/dates'

interface Dated {
  readonly date: Date
}

export interface Week {
  startDate: Date
  finishDate: Date
}

export const HELD_DAYS = 28

export const isInWeek =
  ({ startDate, finishDate }: Week) =>
  ({ date }: Dated): boolean =>
    date >= startDate && date <= finishDate

/** Whether a day is still held when the week that begins on `startDate` has been loaded. */
export const isNearWeek = (startDate: Date) =>
  isInWeek({
    startDate: addDays(startDate, -HELD_DAYS),
    finishDate: addDays(startDate, HELD_DAYS + 6),
  })

/** The app opens on today: lists of weeks far from it must not take the place of those for a start. */
export const isTodayNear = ({ home }: { home: Week & { currentDate: Date } }): boolean =>
  isNearWeek(home.startDate)({ date: home.currentDate })
