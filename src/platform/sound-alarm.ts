/**
 * The full-screen alarm of Android phones, drawn over other apps. It rings without the script
 * (`modules/sound-alarm`). Elsewhere it needs no permission.
 */

/** Whether this build on this phone has the alarm; where it has not, nobody is offered it. */
export const hasSoundAlarms: boolean = false

export const mayDrawOverApps = async (): Promise<boolean> => true

/** Opens the system's page on which the person allows it. */
export const openDrawOverAppsSettings = (): void => {}
