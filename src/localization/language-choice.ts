import type { Language } from '#/domain/language'
import { kvStorage } from '#/platform/storage'
import { getDeviceLanguage, parseLanguage } from './languages'
import { loadTable } from './tables'
import { changeLanguage } from './translation'

export const CUSTOM_LANGUAGE = 'CUSTOM_LANGUAGE'

export function getSettledLanguage(): Language {
  const chosen = kvStorage.getString(CUSTOM_LANGUAGE)
  return chosen === undefined ? getDeviceLanguage() : parseLanguage(chosen)
}

/**
 * Changes the language of new texts immediately, and everything else at the next start. Throws
 * without changing anything if a browser is offline and has not downloaded the language yet.
 */
export async function chooseLanguage(language: Language): Promise<void> {
  await loadTable(language)
  kvStorage.set(CUSTOM_LANGUAGE, language)
  await changeLanguage(language)
}
