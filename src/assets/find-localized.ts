import type { Language } from '#/domain/language'
import { localized } from './localized'
import { isLightTheme } from './theme'

/** Returns the picture or video for the current theme, in this language or else in English. */
export function findLocalized(original: number, language: Language): number {
  const theme = isLightTheme ? 'light' : 'dark'
  const others = localized.get(original)
  return others?.[`${language}-${theme}`] ?? others?.[`en-${theme}`] ?? original
}
