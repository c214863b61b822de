import { requireOptionalNativeModule } from 'expo'

const soundAlarm = requireOptionalNativeModule<{
  checkDrawOverlaysPermission(): Promise<boolean>
  navigateToDrawOverlaysPermission(): void
  playSoundAlarm(title: string, time: string, type: string): void
}>('SoundAlarm')

export const mayDrawOverApps = async (): Promise<boolean> =>
  (await soundAlarm?.checkDrawOverlaysPermission()) ?? true

export const openDrawOverAppsSettings = (): void => soundAlarm?.navigateToDrawOverlaysPermission()

export const playSoundAlarm = (title: string, time: string, type: string): void =>
  soundAlarm?.playSoundAlarm(title, time, type)
