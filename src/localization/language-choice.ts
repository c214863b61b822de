import type { Language } from '#/domain/language'
import { kvStorage } from '#/platform/storage'
import { getDeviceLanguage, parseLanguage } from './languages'
import { loadTable } from './tables'
import { changeLanguage } from './translation'

export const CUSTOM_LANGUAGE = 'CUSTOM_LANGUAGE'

/** The language to use from this start on: the person's choice, else the device's. */
export function getSettledLanguage(): Language {
  const chosen = kvStorage.getString(CUSTOM_LANGUAGE)
  return chosen === undefined ? getDeviceLanguage() : parseLanguage(chosen)
}

/**
 * Texts looked up from now on are in the new language; all else follows at the next start. Fails, and
 * changes nothing, when a browser without a network does not have the language.
 */
export async function chooseLanguage(language: Language): Promise<void> {
  await loadTable(language)
  kvStorage.set(CUSTOM_LANGUAGE, language)
  await changeLanguage(language)
}
