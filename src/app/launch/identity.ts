import isEqual from 'fast-deep-equal'
import { core } from '#/data/core'
import { AirbridgeProfile } from '#/domain/people/airbridge-profile'
import type { UserProfile } from '#/domain/people/user-profile'
import { airbridge, crashReporting, datadog } from '#/platform/analytics-clients'
import { inBackground } from '#/platform/background'
import { device, getIpAddress } from '#/platform/device'
import { getDeviceLocale } from '#/platform/device-locale'
import { getAdvertisingIds } from '#/platform/tracking'
import { initializeAmplitude, initializeAnalyticsUser } from '#/services/analytics-user'

/** Stores the device under which the attribution service knows this account. */
export async function keepAttributionProfile(deviceUUID: string, userUid: string): Promise<void> {
  const osName = device.system === 'ios' ? 'iOS' : 'Android'
  const locale = getDeviceLocale().languageCode ?? ''
  const stored = await core.airbridgeProfile.get(userUid)
  const ids = await getAdvertisingIds()
  if (stored) {
    const moved = stored.deviceUUID === deviceUUID ? {} : { deviceUUID, osName }
    const current = stored.copyWith({ locale, ...ids, ...moved })
    if (!isEqual(current, stored)) await core.airbridgeProfile.set(current)
    return
  }
  const now = new Date()
  await core.airbridgeProfile.set(
    new AirbridgeProfile({
      userUid,
      deviceUUID,
      deviceModel: device.model,
      osName,
      osVersion: device.osVersion,
      userIp: await getIpAddress(),
      locale,
      GAID: '',
      packageName: '',
      idfa: '',
      ifv: '',
      ...ids,
      createdAt: now,
      updatedAt: now,
    }),
  )
}

async function introduce(profile: UserProfile): Promise<void> {
  const { userUid, nickname } = profile
  await initializeAmplitude()
  await initializeAnalyticsUser(profile)
  const deviceUUID = await airbridge.deviceUuid()
  if (deviceUUID) await keepAttributionProfile(deviceUUID, userUid)
  await crashReporting.setUserId(userUid)
  await datadog.setUser({ id: userUid, username: nickname })
}

let isIntroduced = false

/** Identifies the person to the outside services, once per launch. */
export function introduceToServices(profile: UserProfile): void {
  if (isIntroduced) return
  isIntroduced = true
  inBackground(introduce(profile), 'introduce')
}
