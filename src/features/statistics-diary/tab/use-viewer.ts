import { DayOfTheWeek } from '#/domain/language'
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
