import { useEffect } from 'react'
import { dayNumber } from '#/domain/dates'
import { afterInteractions } from '#/platform/schedule'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import type { AppStore } from './create-store'
import { useAppSelector, useAppStore } from './hooks'
import { raiseFlag } from './raise-flag'
import type { RootState } from './reducers'

const hasWrittenDiary = ({ user, dailyRetrospect }: RootState): boolean =>
  dailyRetrospect.dailyRetrospects.some(
    ({ userUid, items }) =>
      userUid === user.profile?.userUid && items.some(({ contents }) => contents),
  )

const hasStartedToday = ({ user }: RootState): boolean =>
  Boolean(user.profile?.startedAt) && dayNumber(user.profile!.startedAt!) === dayNumber(new Date())

export const completeTableOnboarding = ({ getState }: AppStore): void =>
  raiseFlag(getState().user.profile, 'habitTableOnboardingComplete', {
    habitTableOnboardingCompletedTime: new Date(),
  })

/**
 * Records the user's first steps. The hook detects the first diary and the first day itself, so use
 * it only once per screen.
 */
export function useInteractionFlag() {
  const store = useAppStore()
  const isFirstDiary = useAppSelector(
    state =>
      state.user.profile?.interactionFlag.firstDailyRetrospectComplete === false &&
      hasWrittenDiary(state),
  )
  const isFirstDay = useAppSelector(
    state =>
      state.user.profile?.interactionFlag.firstStartComplete === false && hasStartedToday(state),
  )

  useEffect(() => {
    if (!isFirstDiary) return
    afterInteractions(() =>
      raiseFlag(store.getState().user.profile, 'firstDailyRetrospectComplete'),
    )
  }, [store, isFirstDiary])

  useEffect(() => {
    if (!isFirstDay) return
    afterInteractions(() => {
      trackEvent({ eventName: EventNames.view_congrats_on_first_start_modal })
      raiseFlag(store.getState().user.profile, 'firstStartComplete')
    })
  }, [store, isFirstDay])

  return {
    handleHabitFormVisitOnboardingComplete: () =>
      raiseFlag(store.getState().user.profile, 'habitFormVisitComplete'),
    handleHabitTableOnboardingComplete: () => completeTableOnboarding(store),
  }
}
