import { requireOptionalNativeModule } from 'expo'
import { device } from './device'

const soundAlarm = requireOptionalNativeModule<{
  checkDrawOverlaysPermission(): Promise<boolean>
  navigateToDrawOverlaysPermission(): void
}>('SoundAlarm')

export const hasSoundAlarms = !!soundAlarm && device.isAndroidSDKHigherThan31

export const mayDrawOverApps = async (): Promise<boolean> =>
  (await soundAlarm?.checkDrawOverlaysPermission()) ?? false

export const openDrawOverAppsSettings = (): void => soundAlarm?.navigateToDrawOverlaysPermission()
