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
 * What takes up each cache, in this order: the profile decides which week the lists are for, its days
 * are worked out once, when the versions come, and the strip shows the lights with their diaries.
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

/** What a full phone can do without. Without its profile it would not open offline. */
export const spareCacheKeys = [
  ...hydrations.map(([key]) => key).filter(key => key !== cacheKeys.USER_PROFILE_STORAGE_KEY),
  ...cacheKeys.WEEK_STORAGE_KEYS,
]

/** Shows the last known state before anything is asked of the cloud. */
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
      // The cloud brings it again.
      reportError(error, `hydrate ${key}`)
    }
  }
}
