/*
 * Supplies the texts, mascot and button action for a shared page layout. A press is recorded
 * first, then Home opens, and the tutorial starts last.
 */
import { resourceRef } from '#/assets/resources'
import { useNavigateToHome } from '#/features/home/use-navigate-to-home'
import { MeadowPage } from '#/features/onboarding/steps/meadow-page'
import { useHowToUseTutorial } from '#/features/onboarding/tutorial/use-how-to-use-tutorial'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'

/** Ends the questionnaire. The button opens Home and starts the tutorial. */
export function CounselOnboardingCompleteScreen() {
  const navigateToHome = useNavigateToHome()
  const { startRoutineSuccessTutorial } = useHowToUseTutorial()
  return (
    <MeadowPage
      title={t('TREE_ONBOARDING_FINAL_SCREEN_TITLE')}
      subTitle={t('TREE_ONBOARDING_FINAL_SCREEN_SUBTITLE')}
      mascot={{ source: resourceRef.current.pelkoCelebrateIcon2xNew, width: 187, height: 180 }}
      buttonLabel={t('TREE_ONBOARDING_FINAL_SCREEN_BUTTON_LABEL')}
      onPress={() => {
        trackEvent({ eventName: EventNames.press_counsel_onboarding_complete })
        // With no date, no `userUid` and the refresh turned off, this call only navigates.
        // Routines that the questionnaire has put in the store are not cleared.
        navigateToHome({ shouldRefresh: false })
        startRoutineSuccessTutorial()
      }}
    />
  )
}
