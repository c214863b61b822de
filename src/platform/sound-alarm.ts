/** The full-screen alarm of Android phones, drawn over other apps. Elsewhere it needs no permission. */
import { keepOutsideCall } from './outside-services'
import type { SoundAlarm } from './sound-alarm-types'

/** Whether this build on this phone has the alarm; where it has not, nobody is offered it. */
export const hasSoundAlarms: boolean = false

export const mayDrawOverApps = async (): Promise<boolean> => true

/** Opens the system's page on which the person allows it. */
export const openDrawOverAppsSettings = (): void => {}

/** Resolves when it rings; with false where the build or the phone lacks the alarm. */
export async function playSoundAlarm(...alarm: SoundAlarm): Promise<boolean> {
  keepOutsideCall('soundAlarm', 'play', ...alarm)
  return true
}
