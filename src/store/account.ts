/**
 * The phone belongs to one person at a time. When the held profile goes, or another person's
 * arrives, everything of the former one goes first: work under way, slices, dialogs and what is stored.
 */
import { combineReducers, createAction, type UnknownAction } from '@reduxjs/toolkit'
import { THEME_KEY } from '#/assets/palettes'
import { clearPhoneStorage } from '#/data/left-documents'
import { CUSTOM_LANGUAGE } from '#/localization/language-choice'
import { kvStorage } from '#/platform/storage'
import { dismissAll } from '#/services/modality'
import { refreshAppWidgets } from '#/services/widget-refresh'
import * as cacheKeys from './cache-keys'
import { type RootState, reducers } from './reducers'
import { homeReducer } from './slices/home'
import { userProfileCleared, userProfileFetched, userReducer } from './slices/user'

export const accountLeft = createAction('user/accountLeft')

export const leavesAccount = ({ user }: RootState, action: unknown): boolean =>
  userProfileCleared.match(action) ||
  (userProfileFetched.match(action) &&
    user.profile !== null &&
    user.profile.userUid !== action.payload.userUid)

export function clearPhone({ user }: RootState, action: unknown): void {
  if (user.profile) {
    dismissAll()
    // A guest who signs in to an account goes on in the same theme and language.
    clearPhoneStorage(userProfileFetched.match(action) ? [THEME_KEY, CUSTOM_LANGUAGE] : [])
  } else {
    // At a start without a session: another tab may have gone on writing while its person left.
    for (const key of Object.values(cacheKeys).flat()) kvStorage.delete(key)
  }
  refreshAppWidgets()
}

/** What belongs to the phone, or to somebody who is about to sign up; all other slices start anew. */
function keepPhoneState(state: RootState, action: UnknownAction): Partial<RootState> {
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
  slices(state && accountLeft.match(action) ? keepPhoneState(state, action) : state, action)
