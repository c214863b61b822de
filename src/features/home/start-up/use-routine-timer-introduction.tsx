import { useIsFocused } from '@react-navigation/native'
import { useEffect } from 'react'
import { t } from '#/localization/translation'
import { kvStorage } from '#/platform/storage'
import { navigateTo } from '#/services/navigation'
import { RoutineGroupFormMode } from '#/services/route-params'
import { RouteName } from '#/services/routes'
import { IntroductionCard } from './introduction-card'
import { closeStartUpModal, openStartUpModal } from './start-up-modal'

const ENTRY_KEY = 'RoutineTimerOnboardingModal'
/** Set by the introduction of routine groups. */
export const ALREADY_SHOWN_HABIT_GROUP_ONBOARDING_MODAL = 'alreadyShownHabitGroupOnboardingModal'
export const ALREADY_SHOWN_ROUTINE_TIMER_ONBOARDING_HOME =
  'ALREADY_SHOWN_ROUTINE_TIMER_ONBOARDING_HOME'

function tryTimer(): void {
  closeStartUpModal(ENTRY_KEY)
  kvStorage.set(ALREADY_SHOWN_ROUTINE_TIMER_ONBOARDING_HOME, true)
  navigateTo(RouteName.RoutineGroupForm, { mode: RoutineGroupFormMode.Create })
}

/** Introduces the timer once to people who have seen the introduction of routine groups. */
export function useRoutineTimerIntroduction(): void {
  const isFocused = useIsFocused()
  useEffect(() => {
    const isDue =
      isFocused &&
      kvStorage.getBoolean(ALREADY_SHOWN_HABIT_GROUP_ONBOARDING_MODAL) &&
      !kvStorage.getBoolean(ALREADY_SHOWN_ROUTINE_TIMER_ONBOARDING_HOME)
    if (isDue)
      openStartUpModal(
        ENTRY_KEY,
        <IntroductionCard
          topic="timer"
          title={t('HOME_SCREEN_ROUTINE_TIMER_ONBOARDING_MODAL_TITLE')}
          body={t('HOME_SCREEN_ROUTINE_TIMER_ONBOARDING_MODAL_BODY')}
          buttonLabel={t('HOME_SCREEN_ROUTINE_TIMER_ONBOARDING_MODAL_CTA')}
          onPress={tryTimer}
        />,
      )
  }, [isFocused])
}
