/*
 * Builds a complete user profile for an invented account. Fixed sample values are laid over the
 * starting profile, and the caller's changes go on last, so they win. The introductions count as
 * seen because the boolean flags are switched to true beforehand.
 */
import { Gender } from '#/domain/enums'
import { DayOfTheWeek, Language } from '#/domain/language'
import { FIRST_SHIELDS } from '#/domain/lights/streak-rule'
import { defaultInteractionFlag, startingProfile, UserProfile } from '#/domain/people/user-profile'

/**
 * Flags that aren't boolean keep their default value, since flatMap drops them from the overriding
 * entries.
 */
const everythingSeen = {
  ...defaultInteractionFlag,
  ...Object.fromEntries(
    Object.entries(defaultInteractionFlag).flatMap(([name, value]) =>
      typeof value === 'boolean' ? [[name, true]] : [],
    ),
  ),
}

export type ProfileChanges = Parameters<UserProfile['copyWith']>[0]

/** A profile that has already seen all introductions. */
export function inventProfile(userUid: string, changes: ProfileChanges = {}): UserProfile {
  const now = new Date()
  // The searchname comes from the uid, even if the changes bring another nickname: "asa_no_tsuki"
  // gives "a_no_tsuki", its last ten characters.
  return new UserProfile({
    ...startingProfile,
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
    shieldGreenLightStreakCount: FIRST_SHIELDS,
    interactionFlag: everythingSeen,
    weekStartsOn: DayOfTheWeek.Monday,
  }).copyWith(changes)
}
