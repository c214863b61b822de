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

/** By the `route` of a link; every other one leads home. */
const linkedRoutes: Record<string, () => void> = {
  recommendRoutineTheme: openRoutineThemes,
  recommendRoutineSet: openRoutineSets,
  inviteFriend: () => navigateTo(RouteName.InviteFriendsScreen),
}
const openHome = () => navigateTo(RouteName.Home)

/** Gives the app time to come to the front. */
const WIDGET_DELAY = 300

function openRoutinesOf({ getState }: AppStore, userUid: string): void {
  if (!userUid || userUid === getState().user.profile?.userUid) openHome()
  else navigateTo(RouteName.PeerHomeScreen, { userUid })
}

function handleAppUrl(store: AppStore, address: string): void {
  const { routinesOf } = readDynamicLink(address)
  if (routinesOf !== undefined) openRoutinesOf(store, routinesOf)
  const url = parseAppUrl(address)
  // A browser has no widgets: there it is another page that asks.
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

/** Carries out the address that has started the app. */
export async function openLaunchUrl(store: AppStore): Promise<void> {
  const address = await getInitialUrl()
  if (address) handleAppUrl(store, address)
}

/** Carries out the addresses that come to the running app, from its widgets and from elsewhere. */
export function useDeepLinks(): void {
  const store = useAppStore()
  useEffect(() => onUrl(address => handleAppUrl(store, address)), [store])
}
