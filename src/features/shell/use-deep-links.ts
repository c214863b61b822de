import { useEffect } from 'react'
import { readDynamicLink } from '#/domain/people/invitation-link'
import { inBackground } from '#/platform/background'
import { device } from '#/platform/device'
import { getInitialUrl, onUrl } from '#/platform/links'
import { navigateTo } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import type { AppStore } from '#/store/create-store'
import { useAppStore } from '#/store/hooks'
import { parseAppUrl } from './app-url'
import { openRoutineSets, openRoutineThemes } from './open-discover'
import { handleWidgetAction } from './widget-actions'

/** What a link with this `route` opens. Unknown routes open Home. */
const linkedRoutes: Record<string, () => void> = {
  recommendRoutineTheme: openRoutineThemes,
  recommendRoutineSet: openRoutineSets,
  inviteFriend: () => navigateTo(RouteName.InviteFriendsScreen),
}
const openHome = () => navigateTo(RouteName.Home)

/** Lets the app come to the foreground first. */
const WIDGET_DELAY = 300

function openRoutinesOf({ getState }: AppStore, userUid: string): void {
  if (!userUid || userUid === getState().user.profile?.userUid) openHome()
  else navigateTo(RouteName.PeerHomeScreen, { userUid })
}

function handleAppUrl(store: AppStore, address: string): void {
  const { routinesOf } = readDynamicLink(address)
  if (routinesOf !== undefined) openRoutinesOf(store, routinesOf)
  const url = parseAppUrl(address)
  // Browsers have no widgets, so there the link comes from another page and is ignored.
  if (url?.host === 'widgetaction' && !device.isWeb)
    setTimeout(
      () => inBackground(handleWidgetAction(store, url.query), 'handleWidgetAction'),
      WIDGET_DELAY,
    )
  if (url?.host === 'navigation') {
    const route = url.query.get('route') ?? ''
    const open = Object.hasOwn(linkedRoutes, route) ? linkedRoutes[route] : openHome
    open()
  }
}

/** Opens the link that started the app. */
export async function openLaunchUrl(store: AppStore): Promise<void> {
  const address = await getInitialUrl()
  if (address) handleAppUrl(store, address)
}

/** Opens links that arrive while the app is running. */
export function useDeepLinks(): void {
  const store = useAppStore()
  useEffect(() => onUrl(address => handleAppUrl(store, address)), [store])
}
