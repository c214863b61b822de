import { Gender } from '#/domain/enums'
import { DayOfTheWeek, Language } from '#/domain/language'
import { DEFAULT_GREEN_LIGHT_SUCCESS_RATIO } from '#/domain/traffic-light'
import { defaultInteractionFlag, defaultUrls, UserProfile } from '#/domain/user-profile'
import { MOST_SHIELDS } from '#cloud/functions/streak-rule'

const everythingSeen = {
  ...defaultInteractionFlag,
  ...Object.fromEntries(
    Object.entries(defaultInteractionFlag).flatMap(([name, value]) =>
      typeof value === 'boolean' ? [[name, true]] : [],
    ),
  ),
}

export type ProfileChanges = Parameters<UserProfile['copyWith']>[0]

/** Somebody who has seen all introductions. */
export function inventProfile(userUid: string, changes: ProfileChanges = {}): UserProfile {
  const now = new Date()
  return new UserProfile({
    userUid,
    email: '',
    mobile: '',
    birthdate: '',
    nickname: 'Robin',
    searchname: userUid.replace(/\W/g, '').slice(-10).toLowerCase(),
    language: Language.EN,
    country: 'US',
    timezoneOffset: now.getTimezoneOffset(),
    job: '',
    profileImage: '',
    introduction: '',
    gender: Gender.Others,
    smsEnabled: false,
    emailEnabled: false,
    appPushEnabled: false,
    createdAt: now,
    updatedAt: now,
    lastOnline: now,
    isOnline: false,
    accRoutineSuccessCount: 0,
    accRoutineSuccessMaxCount: 0,
    accRoutineFailCount: 0,
    accRetrospectSuccessCount: 0,
    accRetrospectSuccessMaxCount: 0,
    accRetrospectFailCount: 0,
    activeHabitCompleteCount: 0,
    inviteeCount: 0,
    greenLightStreakCount: 0,
    greenLightSuccessRatio: DEFAULT_GREEN_LIGHT_SUCCESS_RATIO,
    shieldGreenLightStreakCount: MOST_SHIELDS,
    morningAlarmEnabled: true,
    eveningAlarmEnabled: true,
    weeklyRetrospectAlarmEnabled: true,
    badgeUpgradeAlarmEnabled: true,
    badgeUpgradeImminentAlarmEnabled: true,
    badgeDowngradeImminentAlarmEnabled: true,
    retentionAlarmEnabled: true,
    weekendAlarmEnabled: true,
    reactionAlarmEnabled: true,
    routineAlarmEnabled: true,
    interactionFlag: everythingSeen,
    urls: defaultUrls,
    isPrivate: false,
    blockedUserUids: [],
    weekStartsOn: DayOfTheWeek.Monday,
  }).copyWith(changes)
}
