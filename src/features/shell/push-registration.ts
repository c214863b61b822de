/** Registers this device's token and topics for push messages. */
import { core } from '#/data/core'
import { getTimeZone } from '#/domain/dates'
import { Language } from '#/domain/language'
import { PushToken } from '#/domain/people/push-token'
import type { UserProfile } from '#/domain/people/user-profile'
import { device } from '#/platform/device'
import { getNotificationPermission, requestNotificationPermission } from '#/platform/notifications'
import {
  getPushToken,
  mayReceivePush,
  subscribeToTopic,
  unsubscribeFromTopic,
} from '#/platform/push'
import { kvStorage } from '#/platform/storage'

/** Set once the person has declined alarms in the app. The system's dialog is then never shown. */
export const ALARM_PERMISSION_DENIED = 'ALARM_PERMISSION_DENIED'

/**
 * Decides whether to register the device. 'denied' leads to the system's request only after both
 * onboarding steps and if the person has not declined in the app; then only 'granted' counts. In
 * the other cases all but 'blocked' passes, so a 'denied' device that may not be asked yet is
 * still registered.
 */
async function ensurePushPermission({ interactionFlag }: UserProfile): Promise<boolean> {
  const permission = await getNotificationPermission()
  const hasOnboarded =
    interactionFlag.habitShoppingOnboardingComplete && interactionFlag.habitTableOnboardingComplete
  const mayAsk = hasOnboarded && !kvStorage.getString(ALARM_PERMISSION_DENIED)
  if (permission === 'denied' && mayAsk)
    return (await requestNotificationPermission()) === 'granted'
  return permission !== 'blocked'
}

/**
 * Every system but iOS is stored as 'aos', and browsers and tablets never count as phones.
 */
export async function savePushToken(userUid: string, token: string): Promise<void> {
  const now = new Date()
  await core.pushToken.findOrCreate(
    new PushToken({
      userUid,
      token,
      service: 'fcm',
      platform: device.system === 'ios' ? 'ios' : 'aos',
      isActive: true,
      timeZone: getTimeZone(),
      isPhone: !device.isWeb && !device.isTablet,
      createdAt: now,
      updatedAt: now,
    }),
  )
}

/** Also registers devices that have not been asked for permission yet. */
export async function registerForPush(profile: UserProfile): Promise<void> {
  // `&&` stops at the first failure, so a device that may not receive push is never asked for
  // permission, and no token is fetched before the permission check passes.
  const token = mayReceivePush() && (await ensurePushPermission(profile)) && (await getPushToken())
  if (token) await savePushToken(profile.userUid, token)
}

enum PushTopic {
  ROUTINE_TIP = 'routine-tip',
  MARKETING_ENABLED_KR = 'marketing-enabled-kr',
}

type TopicSettings = Pick<
  UserProfile,
  'country' | 'language' | 'appPushEnabled' | 'retentionAlarmEnabled'
>

/**
 * Unsubscribes when the topic is not wanted, so a setting that was turned off also ends an earlier
 * subscription.
 */
const follow = (topic: PushTopic, isWanted: boolean): Promise<void> =>
  isWanted ? subscribeToTopic(topic) : unsubscribeFromTopic(topic)

export async function updatePushTopics(settings: TopicSettings): Promise<void> {
  const { country, language, appPushEnabled, retentionAlarmEnabled } = settings
  await follow(PushTopic.ROUTINE_TIP, retentionAlarmEnabled)
  // Needs both: country 'KR' with another language unsubscribes from the marketing topic, even if
  // `appPushEnabled` is true.
  const isKorean = country === 'KR' && language === Language.KO
  await follow(PushTopic.MARKETING_ENABLED_KR, isKorean && appPushEnabled)
}
