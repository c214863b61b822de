import { dayNumber, startOfDay } from '#/domain/dates'
import type { AppStore } from './create-store'
import { currentDateUpdate } from './slices/home'

/** Tells the whole app of a new day, once it has begun. */
export function turnDay({ dispatch, getState }: AppStore): void {
  const today = startOfDay(new Date())
  if (dayNumber(getState().home.currentDate) !== dayNumber(today))
    dispatch(currentDateUpdate(today))
}
