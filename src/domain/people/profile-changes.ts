import equal from 'fast-deep-equal'
import type { UserProfile } from './user-profile'

/** The fields that a screen shows or a rule reads. Others, such as the last visit, change all day. */
const watchedFields = [
  'id',
  'nickname',
  'searchname',
  'country',
  'email',
  'startedAt',
  'restStartDate',
  'restFinishDate',
  'introduction',
  'urls',
  'profileImage',
  'birthdate',
  'job',
  'accRoutineSuccessCount',
  'accRoutineFailCount',
  'accRetrospectSuccessCount',
  'accRetrospectFailCount',
  'greenLightStreakCount',
  'lastCountedGreenDay',
  'shieldGreenLightStreakCount',
  'shieldEarnedOn',
  'badgeDowngradeImminentAlarmEnabled',
  'badgeUpgradeAlarmEnabled',
  'badgeUpgradeImminentAlarmEnabled',
  'eveningAlarmEnabled',
  'appPushEnabled',
  'morningAlarmEnabled',
  'reactionAlarmEnabled',
  'routineAlarmEnabled',
  'retentionAlarmEnabled',
  'weekendAlarmEnabled',
  'weeklyRetrospectAlarmEnabled',
  'emailEnabled',
  'smsEnabled',
  'interactionFlag',
  'isPrivate',
  'inviteeCount',
  'blockedUserUids',
  'weekStartsOn',
  'isAnonymous',
  'greenLightSuccessRatio',
  'mobile',
] as const satisfies (keyof UserProfile)[]

/** Whether a delivered profile brings the app anything new. */
export const shouldUpdateUser = (next: UserProfile, held: UserProfile | null): boolean =>
  !held || watchedFields.some(field => !equal(next[field], held[field]))
