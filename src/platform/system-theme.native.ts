import { Appearance, type ColorSchemeName } from 'react-native'

export const setSystemTheme = (theme: string): void =>
  Appearance.setColorScheme(theme === 'system' ? 'unspecified' : (theme as ColorSchemeName))

export const hasContrastTheme = (): boolean => false
