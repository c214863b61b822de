/** Sets the theme of system elements, such as a phone's keyboard, alerts and date dialog. */
export function setSystemTheme(_theme: string): void {}

/** Whether a contrast theme of the system replaces the page's colours. */
export const hasContrastTheme = (): boolean => matchMedia('(forced-colors: active)').matches
