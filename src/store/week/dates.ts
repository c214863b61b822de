/**
 * The store keeps the visible week and the loaded weeks around it, so that they show immediately
 * when the user returns to them.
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

/** Whether the store still has a day after loading the week that begins on `startDate`. */
export const isNearWeek = (startDate: Date) =>
  isInWeek({
    startDate: addDays(startDate, -HELD_DAYS),
    finishDate: addDays(startDate, HELD_DAYS + 6),
  })

/** The app always opens on today, so distant weeks must not overwrite the caches that it reads. */
export const isTodayNear = ({ home }: { home: Week & { currentDate: Date } }): boolean =>
  isNearWeek(home.startDate)({ date: home.currentDate })
