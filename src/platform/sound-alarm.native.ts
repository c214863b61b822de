import { requireOptionalNativeModule } from 'expo'
import { device } from './device'

const soundAlarm = requireOptionalNativeModule<{
  checkDrawOverlaysPermission(): Promise<boolean>
  navigateToDrawOverlaysPermission(): void
  playSoundAlarm(title: string, time: string, type: string): void
}>('SoundAlarm')

export const hasSoundAlarms = !!soundAlarm && device.isAndroidSDKHigherThan31

export const mayDrawOverApps = async (): Promise<boolean> =>
  (await soundAlarm?.checkDrawOverlaysPermission()) ?? false

export const openDrawOverAppsSettings = (): void => soundAlarm?.navigateToDrawOverlaysPermission()

export function playSoundAlarm(title: string, time: string, type: string): boolean {
  soundAlarm?.playSoundAlarm(title, time, type)
  return !!soundAlarm
}
