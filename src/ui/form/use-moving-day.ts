import equal from 'fast-deep-equal'
import { useState } from 'react'
import { addDays, dayNumber } from '#/domain/dates'
import { useAppSelector } from '#/store/hooks'

const DAYS = 7

interface Period {
  startDate: Date | null
  finishDate: Date | null
}

/** Starts the period today. The end also moves if it is the default, a week after the start. */
export const movePeriod = ({ startDate, finishDate }: Period, today: Date) => ({
  startDate: today,
  finishDate:
    startDate && equal(finishDate, addDays(startDate, DAYS)) ? addDays(today, DAYS) : finishDate,
})

/** If the form stays open past midnight and `day` was today, `move` receives the new date. */
export function useMovingDay(day: Date | null, move: (today: Date) => void): void {
  const today = useAppSelector(({ home }) => home.currentDate)
  /** Null after another day was picked. */
  const [followed, setFollowed] = useState<Date | null>(today)
  if (!followed || followed === today) return
  const isFollowed = day !== null && dayNumber(day) === dayNumber(followed)
  setFollowed(isFollowed ? today : null)
  if (isFollowed) move(today)
}
