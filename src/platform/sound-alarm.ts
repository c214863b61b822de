/**
 * Android's full-screen alarm, which is drawn over other apps. It rings even when the app's script
 * is not running (`modules/sound-alarm`). Other systems need no permission.
 */

/** Whether this build and this phone have the alarm. Otherwise, it is not offered. */
export const hasSoundAlarms: boolean = false

export const mayDrawOverApps = async (): Promise<boolean> => true

/** Opens the system's settings for this permission. */
export const openDrawOverAppsSettings = (): void => {}
