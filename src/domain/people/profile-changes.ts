import equal from 'fast-deep-equal'
import { type UserProfile, userProfileFields } from './user-profile'

/** An open app neither shows nor uses these fields, and some of them change all day. */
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

/** Whether a received profile changes anything for the app. */
export const shouldUpdateUser = (next: UserProfile, held: UserProfile | null): boolean =>
  !held || watchedFields.some(field => !equal(next[field], held[field]))
