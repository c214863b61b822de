import { useEffect } from 'react'
import { resourceRef } from '#/assets/resources'
import { MeadowPage } from '#/features/onboarding/steps/meadow-page'
import { useNavigateToCounselOnboarding } from '#/features/onboarding/steps/navigation'
import { t } from '#/localization/translation'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { RouteName } from '#/services/routes'

/** The mascot's greeting before the first question, shown only in Japanese. */
export function CounselOnboardingIntroScreen() {
  const open = useNavigateToCounselOnboarding()
  useEffect(() => trackEvent({ eventName: EventNames.view_tree_onboarding_start }), [])
  return (
    <MeadowPage
      title={t('COUNSEL_ONBOARDING_INTRO_SCREEN_TITLE')}
      subTitle={t('COUNSEL_ONBOARDING_INTRO_SCREEN_SUBTITLE')}
      mascot={{ source: resourceRef.current.pelkoTipIcon2x, width: 160, height: 160 }}
      buttonLabel={t('COUNSEL_ONBOARDING_INTRO_BUTTON_LABEL')}
      onPress={() => {
        open(RouteName.CounselOnboardingQuestion, { questionId: 1 })
        trackEvent({ eventName: EventNames.press_tree_step1_to_step2 })
      }}
    />
  )
}
