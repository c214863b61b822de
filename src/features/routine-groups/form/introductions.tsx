import { useState } from 'react'
import { IntroductionCard } from '#/features/home/start-up/introduction-card'
import { ALREADY_SHOWN_ROUTINE_TIMER_ONBOARDING_HOME } from '#/features/home/start-up/use-routine-timer-introduction'
import { markShown } from '#/features/routine-groups/flags'
import { t } from '#/localization/translation'
import { showDialog } from '#/services/modality'

export const INTRODUCTION_KEY = 'RoutineGroupTimerOnboardingModal'

export function RoutineGroupTimerOnboardingModal({ onPressSubmit }: { onPressSubmit(): void }) {
  const [topic, setTopic] = useState<'group' | 'timer'>('group')
  const texts = topic === 'group' ? 2 : 1
  return (
    <IntroductionCard
      topic={topic}
      title={t(`ROUTINE_GROUP_TIMER_ONBOARDING_MODAL_TITLE_${texts}`)}
      body={t(`ROUTINE_GROUP_TIMER_ONBOARDING_MODAL_BODY_${texts}`)}
      buttonLabel={t(`ROUTINE_GROUP_TIMER_ONBOARDING_MODAL_CTA_${texts}`)}
      onPress={() => (topic === 'group' ? setTopic('timer') : onPressSubmit())}
    />
  )
}

export const explainTimer = (): void =>
  showDialog(INTRODUCTION_KEY, close => (
    <IntroductionCard
      topic="timer"
      title={t('ROUTINE_GROUP_TIMER_ONBOARDING_MODAL_TITLE_1')}
      body={t('ROUTINE_GROUP_TIMER_ONBOARDING_MODAL_BODY_1')}
      buttonLabel={t('ROUTINE_GROUP_FORM_QUESTION_MODAL_CTA')}
      onPress={() => {
        close()
        markShown(ALREADY_SHOWN_ROUTINE_TIMER_ONBOARDING_HOME)
      }}
    />
  ))
