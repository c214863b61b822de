import equal from 'fast-deep-equal'
import { type UserProfile, userProfileFields } from './user-profile'

/** No screen of an open app shows them and no rule reads them there; some change all day. */
const UNNOTICED: readonly (keyof UserProfile)[] = [
  'userUid',
  'language',
  'timezoneOffset',
  'gender',
  'createdAt',
  'updatedAt',
  'startedOn',
  'isOnline',
  'lastOnline',
  'accRoutineSuccessMaxCount',
  'accRetrospectSuccessMaxCount',
  'lastEdits',
  'activeHabitCompleteCount',
]

const watchedFields = (Object.keys(userProfileFields) as (keyof typeof userProfileFields)[]).filter(
  name => !UNNOTICED.includes(name),
)

/** Whether a delivered profile brings the app anything new. */
export const shouldUpdateUser = (next: UserProfile, held: UserProfile | null): boolean =>
  !held || watchedFields.some(field => !equal(next[field], held[field]))
