import { Appearance } from 'react-native'
import { kvStorage } from '#/platform/storage'
import { hasContrastTheme } from '#/platform/system-theme'
import { DARK_COLORS, LIGHT_COLORS, matchHighlightColor, type Palette, THEME_KEY } from './palettes'

/** The theme is chosen once per run; a new choice takes effect through a restart of the app. */
export const themePreference = kvStorage.getString(THEME_KEY) ?? 'system'

/** A contrast theme holds whatever was chosen here: only icons and pictures still have our colours. */
export const askForLightTheme = (): boolean =>
  (themePreference === 'system' || hasContrastTheme()
    ? Appearance.getColorScheme()
    : themePreference) !== 'dark'

export const isLightTheme = askForLightTheme()

export const colors: Palette = isLightTheme ? LIGHT_COLORS : DARK_COLORS

export const calibrateHighlightColor = <Color extends string | null | undefined>(color: Color) =>
  matchHighlightColor(color, colors)
