/** The full-screen alarm of Android phones, drawn over other apps. Elsewhere it needs no permission. */
import { keepOutsideCall } from './outside-services'

export const mayDrawOverApps = async (): Promise<boolean> => true

/** Opens the system's page on which the person allows it. */
export const openDrawOverAppsSettings = (): void => {}

/** `time` is local, such as "07:30". */
export const playSoundAlarm = (title: string, time: string, type: string): void =>
  keepOutsideCall('soundAlarm', 'play', title, time, type)
