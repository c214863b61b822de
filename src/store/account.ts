/**
 * One account uses the device at a time. After a logout, or before another account's profile is
 * stored, the previous account's running workers, slices, dialogs and stored data are removed.
 */
import { combineReducers, createAction, type UnknownAction } from '@reduxjs/toolkit'
import { THEME_KEY } from '#/assets/palettes'
import { clearDeviceStorage } from '#/data/left-documents'
import { CUSTOM_LANGUAGE } from '#/localization/language-choice'
import { kvStorage } from '#/platform/storage'
import { dismissAll } from '#/services/modality'
import { refreshAppWidgets } from '#/services/widget-refresh'
import * as cacheKeys from './cache-keys'
import { type RootState, reducers } from './reducers'
import { homeReducer } from './slices/home'
import { userProfileCleared, userProfileFetched, userReducer } from './slices/user'

/** Dispatch this if another tab has signed somebody in, whose stored data has to stay. */
export const accountLeft = createAction('user/accountLeft')

export const leavesAccount = ({ user }: RootState, action: unknown): boolean =>
  accountLeft.match(action) ||
  userProfileCleared.match(action) ||
  (userProfileFetched.match(action) &&
    user.profile !== null &&
    user.profile.userUid !== action.payload.userUid)

export function clearDevice({ user }: RootState, action: unknown): void {
  if (accountLeft.match(action)) return
  if (user.profile) {
    dismissAll()
    // A guest who signs in to an existing account keeps the theme and language.
    clearDeviceStorage(userProfileFetched.match(action) ? [THEME_KEY, CUSTOM_LANGUAGE] : [])
  } else {
    // This is a start without a session. Another tab may have written caches during the logout.
    for (const key of Object.values(cacheKeys).flat()) kvStorage.delete(key)
  }
  refreshAppWidgets()
}

/** Keeps the state of the device and of a sign-up in progress. All other slices are reset. */
function keepDeviceState(state: RootState, action: UnknownAction): Partial<RootState> {
  const { appState, debug, extra, locale, navigation, sandbox, home, user } = state
  return {
    appState,
    debug,
    extra,
    locale,
    navigation,
    sandbox,
    home: {
      ...homeReducer(undefined, action),
      startDate: home.startDate,
      finishDate: home.finishDate,
      selectedDate: home.selectedDate,
      currentDate: home.currentDate,
      isAllItemsVisible: home.isAllItemsVisible,
      isCompletedRoutinesHidden: home.isCompletedRoutinesHidden,
      isCompletedTodosHidden: home.isCompletedTodosHidden,
    },
    user: {
      ...userReducer(undefined, action),
      inviterInfo: user.inviterInfo,
      selectedJob: user.selectedJob,
    },
  }
}

const slices = combineReducers(reducers)

export const rootReducer = (state: RootState | undefined, action: UnknownAction): RootState =>
  slices(state && accountLeft.match(action) ? keepDeviceState(state, action) : state, action)
