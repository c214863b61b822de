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

/** Two accounts, the first of which follows the second. */
export interface Follow {
  followerUserUid: string
  followingUserUid: string
}

/** A pair has one document, so a follow cannot count twice. The access rules demand this id. */
export const formatFollowId = ({ followerUserUid, followingUserUid }: Follow): string =>
  `${followerUserUid}-${followingUserUid}`

/** One account follows another. */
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

/** A profile as the curated lists show it, with the figures that rank it. The app only reads it. */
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

/** So many phone numbers the cloud looks up in one call. */
export const MOST_CONTACTS = 2000

/** Of so many people the cloud tells in one call who has blocked the caller. */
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

/** What a list's entry lacks of a profile gets its default. */
export const asUserProfile = (entry: PeerCurationProfile | FollowingSuggestion): UserProfile =>
  UserProfile.from({ id: entry.userUid, ref: { path: '' }, data: () => entry.data() })
