import { dayNumber, startOfDay } from '#/domain/dates'
import type { AppStore } from './create-store'
import { currentDateUpdate, homeLeftBehind } from './slices/home'

/**
 * Moves the app to the new day after midnight. Home stays on another day if the user is looking at
 * one, but shows today when they return to the app.
 */
export function turnDay({ dispatch, getState }: AppStore, isInFront = true): void {
  const today = startOfDay(new Date())
  if (dayNumber(getState().home.currentDate) === dayNumber(today)) return
  dispatch(currentDateUpdate(today))
  if (!isInFront) dispatch(homeLeftBehind())
}
