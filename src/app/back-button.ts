import type { NavigationState, PartialState } from '@react-navigation/native'
import { arePlacesWaiting } from '#/features/shell/page-places'
import { handleBackButton } from '#/platform/back-button'
import { addressOf, readAddress } from '#/services/addresses'
import { goBack, navigationRef, openPlace } from '#/services/navigation'

type AnyState = NavigationState | PartialState<NavigationState>
type AnyRoute = AnyState['routes'][number]

/** What can be gone back through, the current one last: screens, and tabs that lead to the first. */
function listRoutes({ type, index = 0, history = [], routes }: AnyState): AnyRoute[] {
  const isTabs = type === 'tab'
  const visited = isTabs
    ? (history as { key: string }[]).map(({ key }) => routes.find(route => route.key === key)!)
    : routes.slice(0, index + 1)
  return visited.flatMap(route => (route.state && !isTabs ? listRoutes(route.state) : route))
}

/** What cannot stand alone has the address of the screen below it. */
function listAddresses(): (string | undefined)[] {
  const state = navigationRef.isReady() ? navigationRef.getRootState() : undefined
  if (!state) return [undefined]
  let address: string | undefined
  return listRoutes(state).map(({ name, params }) => {
    address = addressOf(name, params) ?? address
    return arePlacesWaiting() ? undefined : address
  })
}

/** Lets the browser's buttons lead through the app instead of out of it, and its address follow. */
export function startBackButton(): void {
  const { follow, begin } = handleBackButton({
    listAddresses,
    goBack,
    open: path => readAddress(path).slice(-1).forEach(openPlace),
  })
  navigationRef.addListener('ready', begin)
  navigationRef.addListener('state', follow)
}
