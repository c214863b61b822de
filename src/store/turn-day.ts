import { dayNumber, startOfDay } from '#/domain/dates'
import type { AppStore } from './create-store'
import { currentDateUpdate, homeLeftBehind } from './slices/home'

/**
 * Tells the whole app of a new day, once it has begun. Who looks at another day meanwhile stays there;
 * who comes back to the app finds today.
 */
export function turnDay({ dispatch, getState }: AppStore, isInFront = true): void {
  const today = startOfDay(new Date())
  if (dayNumber(getState().home.currentDate) === dayNumber(today)) return
  dispatch(currentDateUpdate(today))
  if (!isInFront) dispatch(homeLeftBehind())
}
