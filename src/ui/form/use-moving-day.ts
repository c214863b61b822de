import equal from 'fast-deep-equal'
import { useState } from 'react'
import { addDays, dayNumber } from '#/domain/dates'
import { useAppSelector } from '#/store/hooks'

const DAYS = 7

interface Period {
  startDate: Date | null
  finishDate: Date | null
}

/** A week from that day on, unless another end was picked. */
export const movePeriod = ({ startDate, finishDate }: Period, today: Date) => ({
  startDate: today,
  finishDate:
    startDate && equal(finishDate, addDays(startDate, DAYS)) ? addDays(today, DAYS) : finishDate,
})

/**
 * A form may stand open over midnight. What begins today there, because nobody has picked another
 * day, then begins on the new one: `move` sets it.
 */
export function useMovingDay(day: Date | null, move: (today: Date) => void): void {
  const today = useAppSelector(({ home }) => home.currentDate)
  /** None once the form holds another day. */
  const [followed, setFollowed] = useState<Date | null>(today)
  if (!followed || followed === today) return
  const isFollowed = day !== null && dayNumber(day) === dayNumber(followed)
  setFollowed(isFollowed ? today : null)
  if (isFollowed) move(today)
}
