import type { CounselOnboardingRoutine } from '#/assets/suggestions/counsel'
import type { AppStore } from '#/store/create-store'
import { raiseFlag } from '#/store/raise-flag'
import { howToUseTutorialAvailable } from '#/store/slices/onboarding'
import { routineChunkCreated } from '#/store/slices/routine'
import { greenLightSuccessRatioUpdated } from '#/store/slices/traffic-light'
import { userProfileFetched } from '#/store/slices/user'
import { holds, toFirstRoutines } from './picks'

const FIRST_GREEN_LIGHT_RATIO = 0.6

/**
 * Ends the questionnaire. All writes start synchronously, so that none is lost if the app closes.
 * If the questionnaire appears again anyway, routines that already exist are not added again.
 */
export function startWithRoutines(
  { dispatch, getState }: AppStore,
  picked: readonly CounselOnboardingRoutine[],
): void {
  dispatch(greenLightSuccessRatioUpdated(FIRST_GREEN_LIGHT_RATIO))
  const { user, home } = getState()
  const { profile } = user
  if (!profile) return
  const existing = Object.values(home.homeTableData.dataById)
  const added = picked.filter(row => !holds(existing, row))
  dispatch(routineChunkCreated(toFirstRoutines(added, profile.userUid, new Date())))
  dispatch(howToUseTutorialAvailable())
  raiseFlag(profile, 'habitShoppingOnboardingComplete')
  // The next start reads the cached profile, which the listener may not have updated by then.
  const interactionFlag = { ...profile.interactionFlag, habitShoppingOnboardingComplete: true }
  dispatch(userProfileFetched(profile.copyWith({ interactionFlag })))
}
