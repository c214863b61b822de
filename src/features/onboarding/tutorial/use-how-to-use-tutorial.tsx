/*
 * Prepares the sample routine in the store and then, after a short delay, queues the tutorial for
 * new users as a dialog tied to the Home route.
 */
import { t } from '#/localization/translation'
import { showDialog } from '#/services/modality'
import { RouteName } from '#/services/routes'
import { useAppDispatch } from '#/store/hooks'
import { howToUseTutorialTemplateUpdated } from '#/store/slices/onboarding'
import { TutorialStep, TutorialUserType } from './dialogues'
import { HowToUseTutorial } from './how-to-use-tutorial'

/** Lets people see Home first and gives it time to measure its first row. */
const START_DELAY = 300

export function useHowToUseTutorial() {
  const dispatch = useAppDispatch()

  // The dialog's own `close` is passed on as `onClose`, whose result tells the tutorial whether it
  // was still open.
  const show = () =>
    showDialog(
      'HowToUseTutorialForNewUser',
      close => (
        <HowToUseTutorial
          userType={TutorialUserType.New}
          firstStep={TutorialStep.RoutineRecordSuccess}
          onClose={close}
        />
      ),
      RouteName.Home,
    )

  return {
    startRoutineSuccessTutorial(): void {
      // Stored before the dialog opens, since the practice rows take their title and occasion from
      // this template.
      dispatch(
        howToUseTutorialTemplateUpdated({
          title: t('EX80_TUTORIAL_ROUTINE_TITLE'),
          occasion: t('EX80_TUTORIAL_ROUTINE_OCCASION'),
        }),
      )
      setTimeout(show, START_DELAY)
    },
  }
}
