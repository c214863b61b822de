/** What the system draws for the app, such as a phone's keyboard, alerts and date dialog. */
export function setSystemTheme(_theme: string): void {}
