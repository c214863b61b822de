import { UserProfile } from '#/domain/people/user-profile'
import { Goal } from '#/domain/routines/goal'
import { reportError } from '#/platform/diagnostics'
import { kvStorage } from '#/platform/storage'
import * as cacheKeys from './cache-keys'
import { deserializeList } from './cache-text'
import type { AppStore } from './create-store'
import { serializedDailyRetrospectsFetched } from './slices/daily-retrospect'
import { rawGoalEmitted } from './slices/goal'
import { serializedPeersFeedFetched } from './slices/home'
import { serializedSelectedOrderTemplateFetched } from './slices/order'
import { serializedRoutinesFetched } from './slices/routine'
import { serializedRoutineGroupOwnersFetched } from './slices/routine-group-owner'
import { serializedRoutineGroupOwnerTemplatesFetched } from './slices/routine-group-owner-template'
import { serializedRoutineRecordsFetched } from './slices/routine-record'
import { serializedRoutineRecordTemplatesFetched } from './slices/routine-record-template'
import { serializedRoutineRetrospectsFetched } from './slices/routine-retrospect'
import { serializedTodosFetched } from './slices/todo'
import { serializedTrafficLightsFetched } from './slices/traffic-light'
import { serializedFollowingsFetched, userProfileFetched } from './slices/user'

const hydrateProfile = (text: string) => userProfileFetched(UserProfile.deserialize(text))
const hydrateGoals = (text: string) => rawGoalEmitted(deserializeList(Goal, text))

/**
 * The action that restores each cache. The order matters: the profile decides which week is shown.
 * The versions come after the records, so that the week's days are computed only once. The lights
 * come after the diaries, because the week strip shows both.
 */
const hydrations = [
  [cacheKeys.USER_PROFILE_STORAGE_KEY, hydrateProfile],
  [cacheKeys.TODOS_STORAGE_KEY, serializedTodosFetched],
  [cacheKeys.SELECTED_ORDER_TEMPLATE_STORAGE_KEY, serializedSelectedOrderTemplateFetched],
  [cacheKeys.ROUTINE_RECORDS_STORAGE_KEY, serializedRoutineRecordsFetched],
  [cacheKeys.ROUTINES_STORAGE_KEY, serializedRoutinesFetched],
  [cacheKeys.ROUTINE_RECORD_TEMPLATES_STORAGE_KEY, serializedRoutineRecordTemplatesFetched],
  [cacheKeys.DAILY_RETROSPECTS_STORAGE_KEY, serializedDailyRetrospectsFetched],
  [cacheKeys.TRAFFIC_LIGHTS_STORAGE_KEY, serializedTrafficLightsFetched],
  [cacheKeys.ROUTINE_GROUP_OWNERS_STORAGE_KEY, serializedRoutineGroupOwnersFetched],
  [
    cacheKeys.ROUTINE_GROUP_OWNER_TEMPLATES_STORAGE_KEY,
    serializedRoutineGroupOwnerTemplatesFetched,
  ],
  [cacheKeys.ROUTINE_RETROSPECTS_STORAGE_KEY, serializedRoutineRetrospectsFetched],
  [cacheKeys.PEER_LIST_FEED_STORAGE_KEY, serializedPeersFeedFetched],
  [cacheKeys.PEER_LIST_FOLLOWINGS_STORAGE_KEY, serializedFollowingsFetched],
  [cacheKeys.GOALS_STORAGE_KEY, hydrateGoals],
] as const

/** Caches to drop when the storage is full. The app needs the profile to open offline. */
export const spareCacheKeys = [
  ...hydrations.map(([key]) => key).filter(key => key !== cacheKeys.USER_PROFILE_STORAGE_KEY),
  ...cacheKeys.WEEK_STORAGE_KEYS,
]

/** Shows the cached state before the first request to the cloud. */
export function hydrate({ dispatch }: AppStore): void {
  const stored = hydrations.map(([key, hydration]) => ({
    key,
    hydration,
    text: kvStorage.getString(key),
  }))
  for (const { key, hydration, text } of stored) {
    if (!text) continue
    try {
      dispatch(hydration(text))
    } catch (error) {
      // The data will load from the cloud again.
      reportError(error, `hydrate ${key}`)
    }
  }
}
