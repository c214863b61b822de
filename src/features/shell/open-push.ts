/*
 * Opens the screen that a tapped push message names and reports the tap to analytics. `openPush`
 * does both for a message in hand, while `handleMessagingOnQuitState` first fetches the one that
 * started the app. Data that names no usable screen opens nothing, but the tap is still reported.
 */
import { isSomeEnum } from '#/domain/enums'
import { getInitialPush } from '#/platform/push'
import type { PushMessage } from '#/platform/push-types'
import { trackEvent } from '#/services/analytics'
import { EventNames } from '#/services/analytics-names'
import { navigateTo } from '#/services/navigation'
import { demandingRoutes } from '#/services/route-params'
import { RouteName } from '#/services/routes'
import { openRoutineSets, openRoutineThemes } from './open-discover'
import { pushEventProperties, readExtra } from './push-data'

const isRouteName = isSomeEnum(RouteName)

function routePushMessage(message: PushMessage): void {
  const { navigationRoute, userUid, isEndOfMonthModalOpen } = readExtra(message) ?? {}
  // The special routes come first because they are route names too and would otherwise be taken by
  // the general branch.
  if (navigationRoute === RouteName.RecommendRoutineTheme) openRoutineThemes()
  else if (navigationRoute === RouteName.RecommendRoutineSet) openRoutineSets()
  else if (navigationRoute === RouteName.PeerHomeScreen) {
    if (userUid) navigateTo(RouteName.PeerHomeScreen, { userUid })
  } else if (isRouteName(navigationRoute)) {
    // Routes in `demandingRoutes` need parameters that are not passed here, so they are skipped,
    // even if `isEndOfMonthModalOpen` is set.
    if (!(navigationRoute in demandingRoutes)) navigateTo(navigationRoute)
  } else if (isEndOfMonthModalOpen) navigateTo(RouteName.Home)
}

/** Call when the person has tapped the message's notification. */
export function openPush(message: PushMessage): void {
  routePushMessage(message)
  trackEvent({ eventName: EventNames.press_push_notification, data: pushEventProperties(message) })
}

/** Opens the message whose notification started the app. */
export async function handleMessagingOnQuitState(): Promise<void> {
  const message = await getInitialPush()
  if (message) openPush(message)
}
