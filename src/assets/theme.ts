import { Appearance } from 'react-native'
import { kvStorage } from '#/platform/storage'
import { hasContrastTheme } from '#/platform/system-theme'
import { DARK_COLORS, LIGHT_COLORS, matchHighlightColor, type Palette, THEME_KEY } from './palettes'

/** Read once at launch. A new choice takes effect when the app restarts. */
export const themePreference = kvStorage.getString(THEME_KEY) ?? 'system'

/** A high-contrast theme overrides the preference: only icons and pictures keep our colours. */
export const askForLightTheme = (): boolean =>
  (themePreference === 'system' || hasContrastTheme()
    ? Appearance.getColorScheme()
    : themePreference) !== 'dark'

export const isLightTheme = askForLightTheme()

export const colors: Palette = isLightTheme ? LIGHT_COLORS : DARK_COLORS

export const calibrateHighlightColor = <Color extends string | null | undefined>(color: Color) =>
  matchHighlightColor(color, colors)
