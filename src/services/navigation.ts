import {
  CommonActions,
  createNavigationContainerRef,
  type NavigationAction,
  StackActions,
} from '@react-navigation/native'
import type { NativeStackScreenProps } from '@react-navigation/native-stack'
import type { Place } from './addresses'
import type { RouteParamList } from './route-params'
import { RouteName } from './routes'

export const navigationRef = createNavigationContainerRef<RouteParamList>()

/** The props of a route's screen. */
export type ScreenProps<Name extends RouteName> = NativeStackScreenProps<RouteParamList, Name>

type Params<Name extends RouteName> = undefined extends RouteParamList[Name]
  ? [params?: RouteParamList[Name]]
  : [params: RouteParamList[Name]]

/** The tabs of `Main`, in the order of the tab bar. */
export const tabRoutes = [
  RouteName.Home,
  RouteName.Statistics,
  RouteName.RecommendRoutines,
  RouteName.PeerCuration,
  RouteName.Profile,
]

export const isTab = (name: RouteName) => tabRoutes.includes(name)

function dispatch(action: NavigationAction): void {
  // Before the first screen is mounted, there is nothing to navigate.
  if (navigationRef.isReady()) navigationRef.dispatch(action)
}

/**
 * Opens a route from anywhere, even outside of components. If the route is already on the stack,
 * this goes back to it with the new parameters: a screen returns its result that way.
 */
export function navigateTo<Name extends RouteName>(name: Name, ...[params]: Params<Name>): void {
  const back = { pop: true }
  dispatch(
    isTab(name)
      ? CommonActions.navigate(RouteName.Main, { screen: name, params }, back)
      : CommonActions.navigate(name, params, back),
  )
}

export const openPlace = ({ name, params }: Place): void =>
  navigateTo(name as RouteName.PeerHomeScreen, params as { userUid: string })

/** Pushes a new screen onto the stack, even above a screen of the same route. */
export const pushRoute = <Name extends RouteName>(name: Name, ...[params]: Params<Name>): void =>
  dispatch(StackActions.push(name, params))

export function goBack(): void {
  if (navigationRef.isReady() && navigationRef.canGoBack()) navigationRef.goBack()
}
