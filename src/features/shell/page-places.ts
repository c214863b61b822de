/** Opens the screens that the page's URL names, for example after a reload. */
import type { NavigationContainer } from '@react-navigation/native'
import type { ComponentProps } from 'react'
import { initialPath } from '#/platform/links'
import { type Place, readAddress } from '#/services/addresses'
import { isTab, openPlace } from '#/services/navigation'
import { RouteName } from '#/services/routes'
import type { AppStore } from '#/store/create-store'
import type { RootState } from '#/store/reducers'

let waiting = readAddress(initialPath)

/** The page keeps its URL until the screens open, so that a reload does not lose them. */
export const arePlacesWaiting = (): boolean => waiting.length > 0

/** True until a newcomer has finished the questionnaire and the tutorial. */
export const isShownAround = ({ user, onboarding }: RootState): boolean =>
  !user.profile?.interactionFlag.habitShoppingOnboardingComplete ||
  onboarding.isHowToUseTutorialAvailable

/** Returns the screens only once, so that another sign-in does not open them again. */
function takePlaces({ getState }: AppStore): Place[] {
  const ownUid = getState().user.profile?.userUid
  const places = waiting.filter(({ params }) => params.userUid !== ownUid)
  waiting = []
  return places
}

/** Makes the navigator start with these screens if somebody is signed in already. */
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
