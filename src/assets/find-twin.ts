import type { Language } from '#/domain/language'
import { isLightTheme } from './theme'
import { twins } from './twins'

/** A picture or video of the app in the theme in force, and in this language or else in English. */
export function findTwin(original: number, language: Language): number {
  const theme = isLightTheme ? 'light' : 'dark'
  const others = twins.get(original)
  return others?.[`${language}-${theme}`] ?? others?.[`en-${theme}`] ?? original
}
