import type { Language } from '#/domain/language'
import { withTimeout } from '#/domain/wait'
import { kvStorage } from '#/platform/storage'
import { getDeviceLanguage, parseLanguage } from './languages'
import { loadTable } from './tables'
import { changeLanguage } from './translation'

export const CUSTOM_LANGUAGE = 'CUSTOM_LANGUAGE'

export function getSettledLanguage(): Language {
  const chosen = kvStorage.getString(CUSTOM_LANGUAGE)
  return chosen === undefined ? getDeviceLanguage() : parseLanguage(chosen)
}

const LONGEST_DOWNLOAD = 10_000

/**
 * Changes the language of new texts immediately, and everything else at the next start. Throws
 * without changing anything if a browser cannot download the language now.
 */
export async function chooseLanguage(language: Language): Promise<void> {
  await withTimeout(LONGEST_DOWNLOAD, loadTable(language))
  kvStorage.set(CUSTOM_LANGUAGE, language)
  await changeLanguage(language)
}
