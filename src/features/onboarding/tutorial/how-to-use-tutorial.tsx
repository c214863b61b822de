/*
 * Runs the lessons as a small state machine, in which `step` decides what is on screen and each
 * lesson reports back through a callback. New users go from the record cell to the routine's
 * title, then to its menu, and finish with their first real routines if the store has any. Current
 * users see either the record lesson or the title and menu, followed by a closing modal. Each
 * route ends in `complete`, which closes the dialog and stores that the tutorial is done.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { useAppSelector, useAppStore } from '#/store/hooks'
import { raiseFlag } from '#/store/raise-flag'
import { howToUseTutorialCompleted } from '#/store/slices/onboarding'
import { confettiRef } from '#/ui/celebration'
import { opacityGray40, opacityGray60 } from '#/ui/colors'
import { BaseModalWithoutWrapper } from '#/ui/modals'
import { TutorialCompleteModal } from './complete-modal'
import { TUTORIAL_DIALOGUE_DATA, TutorialStep, TutorialUserType } from './dialogues'
import { FirstSuccessRoutineTutorial } from './first-success-routine-tutorial'
import { RoutineEditTutorial } from './routine-edit-tutorial'
import { TutorialRoutineRowPopOver } from './routine-row-pop-over'
import { RoutineSuccessTutorial } from './routine-success-tutorial'

const { RoutineRecordSuccess, SuccessComplete, RoutineEdit, EditComplete } = TutorialStep
const LOOK_AT_MENU = 1_300

interface HowToUseTutorialProps {
  userType: TutorialUserType
  /** New users get both lessons. Current users get only this one. */
  firstStep: TutorialStep.RoutineRecordSuccess | TutorialStep.RoutineEdit
  /** Closes the tutorial. Returns false if it was closed already. */
  onClose(): boolean
}

/**
 * The lessons over the home table. They share one entry of the modal queue, so that the overlay
 * does not flicker and no other dialog opens between them.
 */
export function HowToUseTutorial({ userType, firstStep, onClose }: HowToUseTutorialProps) {
  const { dispatch, getState } = useAppStore()
  const [step, setStep] = useState<TutorialStep | 'menu' | 'firstSuccess'>(firstStep)
  const isNew = userType === TutorialUserType.New
  // The overlay is lighter once the real row has been measured.
  const isPlaced = useAppSelector(({ onboarding }) => !!onboarding.routineSuccessTutorialMeasures)
  // This is false for current users even when the template has rows, so they never reach that
  // lesson. It also guarantees the lesson a list that is not empty.
  const hasFirstSuccess = useAppSelector(
    ({ onboarding }) => isNew && onboarding.routineSuccessTutorialRoutineRecordTemplate.length > 0,
  )

  function complete(): void {
    // Closing comes first and acts as a guard: a second call gets false and neither logs nor
    // stores the completion again.
    if (!onClose()) return
    // The first-success lesson logs its own finishing event.
    if (step !== 'firstSuccess')
      trackEvent({ eventName: EventNames.press_tutorial_5th_complete_cta, data: { userType } })
    dispatch(howToUseTutorialCompleted())
    raiseFlag(getState().user.profile, 'habitTableOnboardingComplete', {
      habitTableOnboardingCompletedTime: new Date(),
    })
  }

  function openMenu(): void {
    setStep('menu')
    // If the first-success lesson follows, the confetti is left for its end.
    if (!hasFirstSuccess) confettiRef.current?.start()
    // Current users get no bubble to press at the menu, so a timer moves them on. New users leave
    // it through `leaveMenu`.
    if (!isNew) setTimeout(() => setStep(EditComplete), LOOK_AT_MENU)
  }

  if (step === SuccessComplete || step === EditComplete)
    return (
      <TutorialCompleteModal
        texts={TUTORIAL_DIALOGUE_DATA[step]}
        onPressCompleteButton={complete}
      />
    )

  // Serves both the bubble's button and the modal's close request. The modal gets it just for new
  // users at the menu; in the other steps a close request has no handler.
  const leaveMenu = () => (hasFirstSuccess ? setStep('firstSuccess') : complete())
  // Entry 0 is the prompt of the title lesson. Here entry 2 is used when another lesson follows,
  // and entry 1 when this is the end.
  const lastWords = TUTORIAL_DIALOGUE_DATA[RoutineEdit].new[hasFirstSuccess ? 2 : 1]
  return (
    <BaseModalWithoutWrapper
      isFullScreen
      overlayColor={isPlaced ? opacityGray40 : opacityGray60}
      onRequestClose={step === 'menu' && isNew ? leaveMenu : undefined}
    >
      <View style={styles.stage}>
        {step === RoutineRecordSuccess && (
          <RoutineSuccessTutorial
            userType={userType}
            onDone={() => setStep(isNew ? RoutineEdit : SuccessComplete)}
          />
        )}
        {step === RoutineEdit && <RoutineEditTutorial userType={userType} onDone={openMenu} />}
        {step === 'menu' && (
          <TutorialRoutineRowPopOver
            dialogueKey={isNew ? lastWords : undefined}
            onPressCompleteTutorial={leaveMenu}
          />
        )}
        {step === 'firstSuccess' && <FirstSuccessRoutineTutorial onDone={complete} />}
      </View>
    </BaseModalWithoutWrapper>
  )
}

const styles = StyleSheet.create({
  // Clips the rings, which reach past the edge of the screen.
  stage: { flex: 1, overflow: 'hidden', pointerEvents: 'box-none' },
})
