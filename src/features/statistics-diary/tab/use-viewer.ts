import { useState } from 'react'
import { DayOfTheWeek } from '#/domain/language'
import { holds, type Period } from '#/domain/statistics/periods'
import { useAppSelector } from '#/store/hooks'
import { useWhileShown } from './use-period'

/** The person whose statistics are shown, and the current day. */
export function useViewer(isShown: boolean) {
  const profile = useWhileShown(isShown, ({ user }) => user.profile)
  const today = useAppSelector(({ home }) => home.currentDate)
  const user = {
    userUid: profile?.userUid ?? '',
    startedAt: profile?.startedAt ?? null,
    restStartDate: profile?.restStartDate ?? null,
    restFinishDate: profile?.restFinishDate ?? null,
  }
  return { user, today, weekStartsOn: profile?.weekStartsOn ?? DayOfTheWeek.Sunday }
}

/** The period around the chosen day. The current period follows the date when a new day begins. */
export function useShownPeriod(periodOf: (day: Date) => Period, today: Date) {
  const [chosen, setChosen] = useState<Date>()
  const day = chosen ?? today
  return {
    day,
    period: periodOf(day),
    show: (next: Date) => setChosen(holds(periodOf(next), today) ? undefined : next),
  }
}
