/** Tells the analytics services who uses the app. */

import { formatDateId, isValidDateString } from '#/domain/dates'
import { Gender } from '#/domain/enums'
import { getBadgesArray } from '#/domain/lights/badge-levels'
import type { UserProfile } from '#/domain/people/user-profile'
import { airbridge, amplitude, googleAnalytics } from '#/platform/analytics-clients'
import { settings } from '#/platform/settings'
import { asTexts, formatBoolean } from './analytics-format'
import { UserProperty } from './analytics-names'

/**
 * In describeUser, a gender that is missing from this table gets the name of `Gender.Others`.
 */
const genderNames = { [Gender.Female]: '여성', [Gender.Male]: '남성', [Gender.Others]: '기타' }
const genderLetters = { [Gender.Female]: 'f', [Gender.Male]: 'm', [Gender.Others]: '' }

/** With Korea's country code. */
const phoneNumber = ({ mobile }: UserProfile): number =>
  Number.parseInt(`82${(mobile ?? '').replaceAll('-', '')}`, 10)

/**
 * Counts calendar years with the year of birth as 1, so month and day play no part: born
 * 1990-01-01 and seen in 2025, 2025 - 1990 + 1 = 36. Without a birthdate the age is null. If the
 * first four characters are not a number, the result is NaN, which withoutNaN later removes for
 * Amplitude.
 */
const ageOf = ({ birthdate }: UserProfile): number | null =>
  birthdate ? new Date().getFullYear() - Number(birthdate.slice(0, 4)) + 1 : null

/**
 * Amplitude and Airbridge both get these properties, so a change here reaches both. Values keep
 * their own types at this point: Amplitude receives the age as 36 and a missing start date as
 * null, while asTexts turns them into '36' and 'null' for Airbridge.
 */
const describeUser = (profile: UserProfile) => ({
  [UserProperty.nickname]: profile.nickname,
  [UserProperty.gender]: genderNames[profile.gender] ?? genderNames[Gender.Others],
  [UserProperty.age]: ageOf(profile),
  [UserProperty.sign_up_date]: formatDateId(profile.createdAt),
  [UserProperty.start_date]: profile.startedAt ? formatDateId(profile.startedAt) : null,
  [UserProperty.badge]: getBadgesArray(profile),
  [UserProperty.introduction_enabled]: formatBoolean(Boolean(profile.introduction)),
  [UserProperty.profile_image_enabled]: formatBoolean(Boolean(profile.profileImage)),
  [UserProperty.birthdate]: profile.birthdate,
  [UserProperty.email]: profile.email,
  [UserProperty.phone_number]: phoneNumber(profile),
  [UserProperty.badge_upgrade_imminent_alarm_enabled]: formatBoolean(
    profile.badgeUpgradeImminentAlarmEnabled,
  ),
  [UserProperty.evening_alarm_enabled]: formatBoolean(profile.eveningAlarmEnabled),
  [UserProperty.app_push_enabled]: formatBoolean(profile.appPushEnabled),
  [UserProperty.sms_enabled]: formatBoolean(profile.smsEnabled),
  [UserProperty.email_enabled]: formatBoolean(profile.emailEnabled),
  [UserProperty.morning_alarm_enabled]: formatBoolean(profile.morningAlarmEnabled),
  [UserProperty.reaction_alarm_enabled]: formatBoolean(profile.reactionAlarmEnabled),
  [UserProperty.routine_alarm_enabled]: formatBoolean(profile.routineAlarmEnabled),
  [UserProperty.retention_alarm_enabled]: formatBoolean(profile.retentionAlarmEnabled),
  [UserProperty.weekend_alarm_enabled]: formatBoolean(profile.weekendAlarmEnabled),
  [UserProperty.weekly_retrospect_alarmEnabled]: formatBoolean(
    profile.weeklyRetrospectAlarmEnabled,
  ),
  [UserProperty.user_rest]: formatBoolean(Boolean(profile.restStartDate && profile.restFinishDate)),
})

/**
 * Replaces NaN by null at the top level only. `Number.isNaN` does not convert its argument, so
 * texts, arrays and nulls pass through unchanged.
 */
const withoutNaN = (properties: Record<string, unknown>): Record<string, unknown> =>
  Object.fromEntries(
    Object.entries(properties).map(([key, value]) => [key, Number.isNaN(value) ? null : value]),
  )

/**
 * initializeAmplitudeUser does not call this, so starting the client is left to the caller.
 */
export const initializeAmplitude = (): Promise<void> => amplitude.init(settings.keys.amplitude)

export async function initializeAmplitudeUser(profile: UserProfile): Promise<void> {
  // The ID is awaited first, so that the properties below are set for this user.
  await amplitude.setUserId(profile.userUid)
  await amplitude.setUserProperties(
    withoutNaN({
      ...describeUser(profile),
      [UserProperty.anonymous]: formatBoolean(profile.isAnonymous),
      [UserProperty.greenLightStreakCount]: profile.greenLightStreakCount,
      [UserProperty.shieldGreenLightStreakCount]: profile.shieldGreenLightStreakCount,
      [UserProperty.greenLightSuccessRatio]: profile.greenLightSuccessRatio,
    }),
  )
}

async function initializeGoogleAnalyticsUser(profile: UserProfile): Promise<void> {
  const { birthdate } = profile
  // One object serves as both the user properties and the data of the `InitUser` event. A valid
  // birthdate loses its hyphens, '1990-01-01' becoming '19900101'; a missing or invalid one is
  // sent as null.
  const properties = {
    em: profile.email,
    fn: profile.nickname,
    ph: String(phoneNumber(profile)),
    ge: genderLetters[profile.gender] ?? '',
    db: birthdate && isValidDateString(birthdate) ? birthdate.replaceAll('-', '') : null,
    activeHabitCompleteCount: String(profile.activeHabitCompleteCount),
  }
  await googleAnalytics.setUserId(profile.userUid)
  await googleAnalytics.setUserProperties(properties)
  await googleAnalytics.logEvent('InitUser', properties)
}

async function initializeAirbridgeUser(profile: UserProfile): Promise<void> {
  await airbridge.setUser({ ID: profile.userUid })
  await airbridge.track('user_info', asTexts(describeUser(profile)))
}

/**
 * The services are set up side by side, but within each one the ID goes before the properties or
 * event. If one fails, the returned promise rejects at once while the others carry on.
 */
export async function initializeAnalyticsUser(profile: UserProfile): Promise<void> {
  await Promise.all([
    initializeAmplitudeUser(profile),
    initializeGoogleAnalyticsUser(profile),
    initializeAirbridgeUser(profile),
  ])
}

/**
 * Returns without waiting for either client.
 */
export function signOutFromUserAnalytics(): void {
  void amplitude.setUserId(null)
  void googleAnalytics.setUserId(null)
}
