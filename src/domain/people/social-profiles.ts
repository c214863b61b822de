import type { Gender } from '#/domain/enums'
import { TrafficLight } from '#/domain/lights/traffic-light'
import {
  type Field,
  instant,
  instantOrNow,
  optionalInstant,
  plain,
  recordClass,
  withDefault,
} from '#/domain/record'
import { UserProfile, userProfileFields } from './user-profile'

export interface Follow {
  followerUserUid: string
  followingUserUid: string
}

/** This id, which the access rules require, keeps a follow from counting twice. */
export const formatFollowId = ({ followerUserUid, followingUserUid }: Follow): string =>
  `${followerUserUid}-${followingUserUid}`

export class UserFollower extends recordClass({
  readError: 'no_data',
  id: (given, follow) => given ?? formatFollowId(follow),
  fields: {
    followerUserUid: plain<string>(),
    followingUserUid: plain<string>(),
    createdAt: instant(),
    updatedAt: instant(),
  },
}) {}

const trafficLights: Field<TrafficLight[]> = {
  ...plain<TrafficLight[]>(),
  read: stored => (stored as Record<string, unknown>[]).map(TrafficLight.fromMap),
  write: lights => lights.map(light => light.data()),
}

/** A profile in the curated lists, with the numbers that rank it. The app only reads it. */
export class PeerCurationProfile extends recordClass({
  readError: 'no_data',
  fields: {
    ...userProfileFields,
    job: withDefault<string | undefined>(''),
    appPushEnabled: plain<boolean>(),
    trafficLights,
    routineCategories: plain<string[]>(),
    isContinuously3daysNoRedLights: plain<boolean>(),
    followersCount: plain<number>(),
    /** The decade of the birth year, such as 1990. */
    birthEra: plain<number>(),
    isCrownBadge: plain<boolean>(),
  },
}) {}

/** How many phone numbers the cloud looks up in one call. */
export const MOST_CONTACTS = 2000

/** How many users one call of `leaveOutBlockers` can check. */
export const MOST_PEOPLE_ASKED = 2000

/** An account that the user may want to follow. */
export class FollowingSuggestion extends recordClass({
  readError: 'no_data',
  fields: {
    followerUserUid: plain<string>(),
    userUid: plain<string>(),
    email: plain<string>(),
    nickname: plain<string>(),
    profileImage: plain<string>(),
    gender: plain<Gender>(),
    birthdate: plain<string>(),
    mobile: plain<string>(),
    createdAt: instantOrNow(),
    updatedAt: instantOrNow(),
    startedAt: optionalInstant(),
    introduction: plain<string>(),
    isOnline: plain<boolean>(),
    lastOnline: optionalInstant(),
    accRoutineSuccessCount: plain<number>(),
    accRoutineFailCount: plain<number>(),
    accRetrospectSuccessCount: plain<number>(),
    accRetrospectFailCount: plain<number>(),
    order: plain<number>(),
    routineCategories: withDefault<string[]>([]),
  },
}) {}

/** Fields that the list entry lacks get their defaults. */
export const asUserProfile = (entry: PeerCurationProfile | FollowingSuggestion): UserProfile =>
  UserProfile.from({ id: entry.userUid, ref: { path: '' }, data: () => entry.data() })
