import type { NavigationState, PartialState } from '@react-navigation/native'
import { handleBackButton } from '#/platform/back-button'
import { goBack, navigationRef } from '#/services/navigation'

type AnyState = NavigationState | PartialState<NavigationState>

/** How many steps back there are: screens, and tabs that lead back to the first one. */
function countSteps(state: AnyState | undefined): number {
  if (!state) return 0
  const { type, index = 0, history = [], routes } = state
  const own = type === 'tab' ? history.length - 1 : index
  return routes.slice(0, index + 1).reduce((sum, route) => sum + countSteps(route.state), own)
}

/** Lets the browser's back button lead through the app instead of out of it. */
export function startBackButton(): void {
  const follow = handleBackButton({
    countBehind: () => (navigationRef.isReady() ? countSteps(navigationRef.getRootState()) : 0),
    goBack,
  })
  navigationRef.addListener('state', follow)
}
