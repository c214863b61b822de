import type { NavigationState, PartialState } from '@react-navigation/native'
import { arePlacesWaiting } from '#/features/shell/page-places'
import { handleBackButton } from '#/platform/back-button'
import { addressOf, readAddress } from '#/services/addresses'
import { goBack, navigationRef, openPlace } from '#/services/navigation'

type AnyState = NavigationState | PartialState<NavigationState>
type AnyRoute = AnyState['routes'][number]

/** Lists the routes in the history, the current one last. Includes previously visited tabs. */
function listRoutes({ type, index = 0, history = [], routes }: AnyState): AnyRoute[] {
  const isTabs = type === 'tab'
  const visited = isTabs
    ? (history as { key: string }[]).map(({ key }) => routes.find(route => route.key === key)!)
    : routes.slice(0, index + 1)
  return visited.flatMap(route => (route.state && !isTabs ? listRoutes(route.state) : route))
}

/** Screens without a URL of their own use the URL of the screen below them. */
function listAddresses(): (string | undefined)[] {
  const state = navigationRef.isReady() ? navigationRef.getRootState() : undefined
  if (!state) return [undefined]
  let address: string | undefined
  return listRoutes(state).map(({ name, params }) => {
    address = addressOf(name, params) ?? address
    return arePlacesWaiting() ? undefined : address
  })
}

/** Connects the browser's back and forward buttons and its URL to the app's navigation. */
export function startBackButton(): void {
  const { follow, begin } = handleBackButton({
    listAddresses,
    goBack,
    open: path => readAddress(path).slice(-1).forEach(openPlace),
  })
  navigationRef.addListener('ready', begin)
  navigationRef.addListener('state', follow)
}
