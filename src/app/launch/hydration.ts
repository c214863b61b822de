/*
 * Fills the store at launch from the texts cached on the device. A table pairs the storage key of
 * each cache with the function that turns its text into an action, and `hydrate` reads all of them
 * and then dispatches one after another. The order of the table is part of the logic, so a new
 * entry must come after those it relies on.
 */
import { UserProfile } from '#/domain/user-profile'
import { reportError } from '#/platform/diagnostics'
import { kvStorage } from '#/platform/storage'
import * as cacheKeys from '#/store/cache-keys'
import type { AppStore } from '#/store/create-store'
import { deserializeGoals } from '#/store/live-data'
import { serializedDailyRetrospectsFetched } from '#/store/slices/daily-retrospect'
import { rawGoalEmitted } from '#/store/slices/goal'
import { serializedPeersFeedFetched } from '#/store/slices/home'
import { serializedSelectedOrderTemplateFetched } from '#/store/slices/order'
import { serializedRoutinesFetched } from '#/store/slices/routine'
import { serializedRoutineGroupOwnersFetched } from '#/store/slices/routine-group-owner'
import { serializedRoutineGroupOwnerTemplatesFetched } from '#/store/slices/routine-group-owner-template'
import { serializedRoutineRecordsFetched } from '#/store/slices/routine-record'
import { serializedRoutineRecordTemplatesFetched } from '#/store/slices/routine-record-template'
import { serializedRoutineRetrospectsFetched } from '#/store/slices/routine-retrospect'
import { serializedTodosFetched } from '#/store/slices/todo'
import { serializedTrafficLightsFetched } from '#/store/slices/traffic-light'
import { serializedFollowingsFetched, userProfileFetched } from '#/store/slices/user'

/**
 * Most of the actions take the cached text as it is, but these two expect finished objects, so the
 * text is parsed first. `hydrate` calls them inside its `try`, so a text that cannot be parsed is
 * handled like any other failure.
 */
const hydrateProfile = (text: string) => userProfileFetched(UserProfile.deserialize(text))
const hydrateGoals = (text: string) => rawGoalEmitted(deserializeGoals(text))

/** What takes up each cache, in this order: the profile decides which week the lists are for. */
const hydrations = [
  [cacheKeys.USER_PROFILE_STORAGE_KEY, hydrateProfile],
  [cacheKeys.TODOS_STORAGE_KEY, serializedTodosFetched],
  [cacheKeys.SELECTED_ORDER_TEMPLATE_STORAGE_KEY, serializedSelectedOrderTemplateFetched],
  [cacheKeys.ROUTINES_STORAGE_KEY, serializedRoutinesFetched],
  [cacheKeys.ROUTINE_RECORD_TEMPLATES_STORAGE_KEY, serializedRoutineRecordTemplatesFetched],
  [cacheKeys.ROUTINE_RECORDS_STORAGE_KEY, serializedRoutineRecordsFetched],
  [cacheKeys.TRAFFIC_LIGHTS_STORAGE_KEY, serializedTrafficLightsFetched],
  [cacheKeys.ROUTINE_GROUP_OWNERS_STORAGE_KEY, serializedRoutineGroupOwnersFetched],
  [
    cacheKeys.ROUTINE_GROUP_OWNER_TEMPLATES_STORAGE_KEY,
    serializedRoutineGroupOwnerTemplatesFetched,
  ],
  [cacheKeys.DAILY_RETROSPECTS_STORAGE_KEY, serializedDailyRetrospectsFetched],
  [cacheKeys.ROUTINE_RETROSPECTS_STORAGE_KEY, serializedRoutineRetrospectsFetched],
  [cacheKeys.PEER_LIST_FEED_STORAGE_KEY, serializedPeersFeedFetched],
  [cacheKeys.PEER_LIST_FOLLOWINGS_STORAGE_KEY, serializedFollowingsFetched],
  [cacheKeys.GOALS_STORAGE_KEY, hydrateGoals],
] as const

/** Shows the last known state before anything is asked of the cloud. */
export function hydrate({ dispatch }: AppStore): void {
  // All texts are read before the first dispatch, so nothing that a dispatch sets off can change
  // what a later entry gets. The `as const` on the table keeps each pair a tuple; without it,
  // `key` and `hydration` would share one mixed type and could not be used as text and function.
  const stored = hydrations.map(([key, hydration]) => ({
    key,
    hydration,
    text: kvStorage.getString(key),
  }))
  for (const { key, hydration, text } of stored) {
    // A cache that was never written, or is empty, leaves its part of the store in its initial
    // state.
    if (!text) continue
    // Each entry has its own `try`, so one broken cache does not cost the others: if the to-dos
    // fail, the error is reported under their key and the order template after them is still
    // loaded.
    try {
      dispatch(hydration(text))
    } catch (error) {
      // The cloud brings it again.
      reportError(error, `hydrate ${key}`)
    }
  }
}
