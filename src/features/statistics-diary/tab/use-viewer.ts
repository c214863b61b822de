import { useState } from 'react'
import { DayOfTheWeek } from '#/domain/language'
import { holds, type Period } from '#/domain/statistics/periods'
import { useAppSelector } from '#/store/hooks'
import { useWhileShown } from './use-period'

/** Whose statistics they are, and on which day they are looked at. */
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

/** The period around the chosen day. Whoever looks at the present goes on with it on a new day. */
export function useShownPeriod(periodOf: (day: Date) => Period, today: Date) {
  const [chosen, setChosen] = useState<Date>()
  const day = chosen ?? today
  return {
    day,
    period: periodOf(day),
    show: (next: Date) => setChosen(holds(periodOf(next), today) ? undefined : next),
  }
}
