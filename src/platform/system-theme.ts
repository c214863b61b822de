/** What the system draws for the app, such as a phone's keyboard, alerts and date dialog. */
export function setSystemTheme(_theme: string): void {}

/** Whether the person's system gives every page its own few colours. */
export const hasContrastTheme = (): boolean => matchMedia('(forced-colors: active)').matches
