import { requireOptionalNativeModule } from 'expo'
import { device } from './device'
import type { SoundAlarm } from './sound-alarm-types'

const soundAlarm = requireOptionalNativeModule<{
  checkDrawOverlaysPermission(): Promise<boolean>
  navigateToDrawOverlaysPermission(): void
  /** Resolves when it rings. */
  playSoundAlarm(...alarm: SoundAlarm): Promise<void>
}>('SoundAlarm')

export const hasSoundAlarms = !!soundAlarm && device.isAndroidSDKHigherThan31

export const mayDrawOverApps = async (): Promise<boolean> =>
  (await soundAlarm?.checkDrawOverlaysPermission()) ?? false

export const openDrawOverAppsSettings = (): void => soundAlarm?.navigateToDrawOverlaysPermission()

export async function playSoundAlarm(...alarm: SoundAlarm): Promise<boolean> {
  if (hasSoundAlarms) await soundAlarm?.playSoundAlarm(...alarm)
  return hasSoundAlarms
}
