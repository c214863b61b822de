import { core } from '#/data/core'
import { canLeaveDevice } from '#/data/left-documents'
import { waitAtMost } from '#/domain/wait'
import { t } from '#/localization/translation'
import { reportOnce } from '#/platform/diagnostics'
import { signOutFromProviders } from '#/platform/providers/login'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { notify } from '#/services/modality'
import type { AppStore } from '#/store/create-store'
import { userProfileCleared } from '#/store/slices/user'

const LONGEST_TOKEN_STEP = 2_000
const LONGEST_SENDING = 3_000

/** A failure must not prevent the sign-out. `followSession` retries later. */
const stopPushes = (): Promise<unknown> =>
  Promise.all(
    [core.pushToken.delete(), core.pushToken.dropAddress()].map(step =>
      step.catch(error => reportOnce(error, 'stopPushes')),
    ),
  )

/** Signs out and removes the person's data from the device. */
export async function leaveAccount({ getState, dispatch }: AppStore): Promise<void> {
  const { profile } = getState().user
  if (!profile) return
  void signOutFromProviders()
  await waitAtMost(LONGEST_TOKEN_STEP, stopPushes())
  await core.auth.signOut()
  dispatch(userProfileCleared())
  trackEvent({ eventName: EventNames.sign_out })
}

/**
 * Returns false if there are unsent changes that would be lost if the person never returned to this
 * device. Unsent ticks do not prevent the sign-out. They stay on the device until the next sign-in.
 */
export async function signOut(store: AppStore): Promise<boolean> {
  if (!(await canLeaveDevice(LONGEST_SENDING))) {
    notify({
      icon: 'PelkoWarnIcon',
      text: t('PROFILE_INFORMATION_LOGOUT_UNSENT'),
      delay: 5_000,
    })
    return false
  }
  await leaveAccount(store)
  return true
}
