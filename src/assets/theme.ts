import { Appearance } from 'react-native'
import { kvStorage } from '#/platform/storage'
import { DARK_COLORS, LIGHT_COLORS, matchHighlightColor, type Palette } from './palettes'

/** The theme is chosen once per run; a new choice takes effect through a restart of the app. */
export const THEME_KEY = 'THEME'

export const themePreference = kvStorage.getString(THEME_KEY) ?? 'system'

export const isLightTheme =
  (themePreference === 'system' ? Appearance.getColorScheme() : themePreference) !== 'dark'

export const colors: Palette = isLightTheme ? LIGHT_COLORS : DARK_COLORS

export const calibrateHighlightColor = <Color extends string | null | undefined>(color: Color) =>
  matchHighlightColor(color, colors)
