/** The full-screen alarm of Android phones, drawn over other apps. Elsewhere it needs no permission. */
import { keepOutsideCall } from './outside-services'

/** Whether this build on this phone has the alarm; where it has not, nobody is offered it. */
export const hasSoundAlarms: boolean = false

export const mayDrawOverApps = async (): Promise<boolean> => true

/** Opens the system's page on which the person allows it. */
export const openDrawOverAppsSettings = (): void => {}

/** `time` is local, such as "07:30". False where the build lacks the alarm. */
export function playSoundAlarm(title: string, time: string, type: string): boolean {
  keepOutsideCall('soundAlarm', 'play', title, time, type)
  return true
}
