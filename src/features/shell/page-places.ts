/** A reload, a bookmark or a shared address opens the screens that the browser's page names. */
import type { NavigationContainer } from '@react-navigation/native'
import type { ComponentProps } from 'react'
import { initialPath } from '#/platform/links'
import { type Place, readAddress } from '#/services/addresses'
import { isTab, openPlace } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import type { AppStore } from '#/store/create-store'
import type { RootState } from '#/store/reducers'

let waiting = readAddress(initialPath)

/** Until they open, the page keeps its address: a newcomer may reload it in the middle. */
export const arePlacesWaiting = (): boolean => waiting.length > 0

/** Nothing leads a newcomer away from the questions and the tour after them. */
export const isShownAround = ({ user, onboarding }: RootState): boolean =>
  !user.profile?.interactionFlag.habitShoppingOnboardingComplete ||
  onboarding.isHowToUseTutorialAvailable

/** Once: they do not come again after another sign-in. One's own routines are Home. */
function takePlaces({ getState }: AppStore): Place[] {
  const ownUid = getState().user.profile?.userUid
  const places = waiting.filter(({ params }) => params.userUid !== ownUid)
  waiting = []
  return places
}

/** For a navigator that starts with somebody's home: it begins at those screens. */
export function takeInitialState(
  store: AppStore,
): ComponentProps<typeof NavigationContainer>['initialState'] {
  if (isShownAround(store.getState())) return
  const places = takePlaces(store)
  const tab = places.findLast(({ name }) => isTab(name))
  const above = places.filter(({ name }) => !isTab(name))
  if (places.length === 0) return
  return { routes: [{ name: RouteName.Main, state: tab && { routes: [tab] } }, ...above] }
}

export const openPagePlaces = (store: AppStore): void => takePlaces(store).forEach(openPlace)
