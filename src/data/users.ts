import { createDefaultDiaryTemplate } from '#/domain/diary/daily-retrospect'
import { Gender } from '#/domain/enums'
import { DayOfTheWeek, Language } from '#/domain/language'
import { AchievementName, AchievementStatus, Achievements } from '#/domain/lights/achievements'
import type { Country } from '#/domain/people/country'
import { UserFollower } from '#/domain/people/social-profiles'
import { defaultInteractionFlag, startingProfile, UserProfile } from '#/domain/people/user-profile'
import { inBackground } from '#/platform/background'
import { uuid } from '#/platform/uuid'
import { whenConfirmed } from './answers'
import { blockUser, leaveOutBlockers } from './blocks'
import { AchievementsRepository } from './counters'
import { DailyRetrospectTemplateRepository } from './diaries'
import { functions } from './functions'
import { OptimisticEdits } from './optimistic-edits'
import { editProfile, type ProfileChanges } from './profile-edits'
import { UserProfileRepository } from './profiles'
import {
  type CurationPage,
  type Follow,
  FollowingSuggestionRepository,
  PEERS_PER_PAGE,
  PeerCurationRepository,
  PeerRepository,
  UserFollowerRepository,
} from './social'

export interface CreateUserProfileParams {
  userUid: string
  email: string
  nickname: string
  language: Language
  country: Country
  gender?: Gender | null
  birthdate?: string | null
  mobile: string
  smsEnabled: boolean
  emailEnabled: boolean
  appPushEnabled: boolean
  isAnonymous?: boolean
  /** The person whose invitation link the new user followed. */
  dynamicLinkInviterInfo?: { userUid?: string; nickname?: string }
}

type Invitation = Parameters<typeof functions.incrementInviteeCountVer2>[0]

const FOUND_PEOPLE = 20
const SUGGESTIONS = 100

const profiles = new UserProfileRepository()
const followers = new UserFollowerRepository()
const peers = new PeerRepository()
const curations = new PeerCurationRepository()
const suggestions = new FollowingSuggestionRepository()
const diaryTemplates = new DailyRetrospectTemplateRepository()
const achievements = new AchievementsRepository()

const getDefaultWeekStartsOn = (language: Language): DayOfTheWeek =>
  language === Language.KO ? DayOfTheWeek.Monday : DayOfTheWeek.Sunday

function newProfile(params: CreateUserProfileParams): UserProfile {
  const now = new Date()
  return new UserProfile({
    ...params,
    ...startingProfile,
    searchname: uuid().replaceAll('-', '').slice(-10),
    timezoneOffset: now.getTimezoneOffset(),
    job: '',
    profileImage: '',
    introduction: '',
    gender: params.gender ?? Gender.Others,
    birthdate: params.birthdate ?? '',
    createdAt: now,
    updatedAt: now,
    lastOnline: now,
    isOnline: true,
    interactionFlag: defaultInteractionFlag,
    weekStartsOn: getDefaultWeekStartsOn(params.language),
    isAnonymous: params.isAnonymous === true,
  })
}

const lastOnlineFirst = (one: UserProfile, other: UserProfile): number =>
  Number(other.isOnline) - Number(one.isOnline) ||
  (other.lastOnline?.getTime() ?? 0) - (one.lastOnline?.getTime() ?? 0)

/** The inviter's reward must not depend on a single request. The cloud counts it only once. */
const invitations = new OptimisticEdits<Invitation>({
  name: 'UserRepository.acceptInvitation',
  ownerOf: ({ inviteeUserUid }) => inviteeUserUid,
  thingOf: ({ inviteeUserUid }) => inviteeUserUid,
  async apply([kept]) {
    await functions.incrementInviteeCountVer2(kept!.edit)
    return []
  },
  leaveBehind: invitation => invitation,
})

let isDeletedHere = false

/** Profiles and relations between people. */
export const userRepository = {
  /** All writes start at once, so that none is lost if the app closes before the first answer. */
  async create(params: CreateUserProfileParams): Promise<UserProfile> {
    const { userUid, dynamicLinkInviterInfo: inviter } = params
    const profile = newProfile(params)
    const { createdAt } = profile
    const created = profiles.create(profile)
    inBackground(diaryTemplates.create(createDefaultDiaryTemplate(userUid)))
    if (inviter?.userUid && inviter.nickname)
      void invitations.add({ inviteeUserUid: userUid, inviterUserUid: inviter.userUid })
    const stamped = achievements.bulkSet([
      new Achievements({
        userUid,
        name: AchievementName.mysteryModalSee,
        status: AchievementStatus.completed,
        createdAt,
        updatedAt: createdAt,
      }),
    ])
    await Promise.all([created, stamped])
    return created
  },

  /** Does not call `onDeletedElsewhere`. */
  async delete(): Promise<void> {
    isDeletedHere = true
    try {
      await functions.deleteUser()
    } catch (error) {
      isDeletedHere = false
      throw error
    }
  },
  /** The cloud also writes the two messages about an accepted invitation. */
  incrementInviteeCountVer2: (inviteeUserUid: string, inviterUserUid: string) =>
    functions.incrementInviteeCountVer2({ inviteeUserUid, inviterUserUid }),

  getById: (userUid: string) => profiles.getById(userUid),
  onGetById: (
    callback: (profile: UserProfile) => void,
    userUid: string,
    onDeletedElsewhere = () => {},
  ) => profiles.onGetById(callback, userUid, () => isDeletedHere || onDeletedElsewhere()),
  edit: editProfile,
  updatePartial: (changes: ProfileChanges) => profiles.updatePartial(changes),
  setPrivate: (userUid: string, isPrivate: boolean) => profiles.setPrivate(userUid, isPrivate),
  blockUser,
  leaveOutBlockers,
  noteStart: (userUid: string, startedAt: Date) => profiles.noteStart(userUid, startedAt),
  getBySearchname: (searchname: string) => profiles.getBySearchname(searchname),
  // Some Vietnamese keyboards type tone marks as separate characters.
  searchByNickname: (word: string) => profiles.search('nickname', word.normalize(), FOUND_PEOPLE),
  searchBySearchname: (word: string) => profiles.search('searchname', word, FOUND_PEOPLE),

  getUsersByIds: async (userUids: string[]): Promise<UserProfile[]> =>
    (await profiles.getByIds(userUids)).sort(lastOnlineFirst),

  /** Offline it waits for the network. */
  async getFollowings(userUid: string): Promise<UserProfile[]> {
    const follows = await whenConfirmed(() => followers.listByFollowerUserUid(userUid))
    const followed = new Set(follows.map(follow => follow.followingUserUid))
    return userRepository.getUsersByIds([...followed])
  },

  addFollowing(follow: Follow): Promise<UserFollower> {
    const now = new Date()
    return followers.create(new UserFollower({ ...follow, createdAt: now, updatedAt: now }))
  },

  getFollowingByIds: (follow: Follow): Promise<UserFollower | null> =>
    followers.listPair(follow).then(
      ([found]) => found ?? null,
      () => null,
    ),

  /** Offline it waits for the network. */
  async isFollowing(follow: Follow): Promise<boolean> {
    return (await whenConfirmed(() => followers.listPair(follow))).length > 0
  },

  deleteFollowing: (follow: Follow) => followers.delete(follow),

  listPeerFeed: (cursor: number, language: Language, limit = PEERS_PER_PAGE) =>
    peers.list({ cursor, language, limit }),

  listPeersByJob: (page: CurationPage & { job: string }) => curations.listByJob(page),
  listPeersByBirthEra: (page: CurationPage & { birthEra: number; language: Language }) =>
    curations.listByBirthEra(page),
  listPeersByFollowers: (page: CurationPage & { language: Language; country?: Country }) =>
    curations.listByFollowers(page),

  listFollowingSuggestions: (followerUserUid: string) =>
    suggestions.list({ followerUserUid, cursor: 0, limit: SUGGESTIONS }),
  deleteSuggestions: (followerUserUid: string, userUids: string[]) =>
    suggestions.deleteByUserUids(followerUserUid, userUids),
}
