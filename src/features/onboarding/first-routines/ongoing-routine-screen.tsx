/*
 * Serves as both the morning and the evening question, depending on `option` in the route. The
 * selection lives in local state, and an effect copies it to the store after each change, so the
 * final picking screen can start from it. Submitting only opens the next question and tracks the
 * answer, since the store is already up to date.
 */
import { useEffect, useState } from 'react'
import type { CounselOnboardingRoutine } from '#/assets/suggestions/counsel'
import { ChoiceRow } from '#/features/onboarding/steps/choice-row'
import {
  trackAnswer,
  useNavigateToCounselOnboarding,
  useProgressTitle,
} from '#/features/onboarding/steps/navigation'
import { StepButton } from '#/features/onboarding/steps/step-button'
import { StepPage } from '#/features/onboarding/steps/step-page'
import { t } from '#/localization/translation'
import type { ScreenProps } from '#/services/navigation'
import { CounselOnboardingOngoingRoutine } from '#/services/route-params'
import { RouteName } from '#/services/routes'
import { useAppDispatch } from '#/store/hooks'
import { onboardingOngoingRoutineListUpdated } from '#/store/slices/counsel-onboarding'
import { refuse } from '#/ui/form/refuse'
import { getOngoingRoutines } from './ongoing-routines'
import { holds, toggle } from './picks'

/**
 * Applies to each time of day separately, so three morning and three evening routines can add up
 * to six.
 */
const LIMIT = 3

/** Asks which routines people already have, first for the morning and then for the evening. */
export function CounselOnboardingOngoingRoutineScreen({
  route,
}: ScreenProps<RouteName.CounselOnboardingOngoingRoutine>) {
  const { questionId, option, selectedOngoingRoutineListParams: earlier } = route.params
  const isMorning = option === CounselOnboardingOngoingRoutine.Morning
  const dispatch = useAppDispatch()
  const open = useNavigateToCounselOnboarding()
  const [selection, setSelection] = useState<CounselOnboardingRoutine[]>([])
  // Only the morning requires a pick; the evening can be submitted with 0/3.
  const isWaiting = isMorning && selection.length === 0
  // The evening counts one step further: a `questionId` of 5 shows 5 in the morning and 6 in the
  // evening.
  useProgressTitle(isMorning ? questionId : questionId + 1, 16)

  useEffect(() => {
    // After going back, `earlier` still contains the evening routines.
    const kept = isMorning ? [] : earlier.filter(({ time }) => time === 'morning')
    // Replaces the whole list. Two morning rows kept from `earlier` and one evening pick store
    // three rows. It also runs on mount, when the selection is still empty.
    dispatch(onboardingOngoingRoutineListUpdated([...kept, ...selection]))
  }, [dispatch, isMorning, earlier, selection])

  function press(row: CounselOnboardingRoutine): void {
    const next = toggle(selection, row, LIMIT)
    if (next) setSelection(next)
    else refuse('COUNSEL_ONBOARDING_ONGOING_ROUTINE_MAX_WARNING_TOAST')
  }

  function submit(): void {
    // An empty morning is answered with a message, and neither navigation nor tracking happens.
    if (isWaiting) {
      refuse('COUNSEL_ONBOARDING_ONGOING_ROUTINE_DISABLED_WARNING_TOAST')
      return
    }
    open(RouteName.CounselOnboardingQuestion, { questionId })
    trackAnswer({
      key: `ongoing_${option}_routine`,
      selectedRoutineCount: selection.length,
      selectedRoutines: selection.map(({ title }) => title),
    })
  }

  return (
    <StepPage
      title={t(`COUNSEL_ONBOARDING_ONGOING_ROUTINE_${isMorning ? 'MORNING' : 'NIGHT'}_TITLE`)}
      button={
        <StepButton
          label={t('COUNSEL_ONBOARDING_ONGOING_ROUTINE_CTA')}
          counter={`${selection.length}/${LIMIT}`}
          isWaiting={isWaiting}
          onPress={submit}
        />
      }
    >
      {getOngoingRoutines(option).map(row => (
        <ChoiceRow
          key={row.order}
          isCheckBox
          label={row.title}
          isSelected={holds(selection, row)}
          onPress={() => press(row)}
        />
      ))}
    </StepPage>
  )
}
