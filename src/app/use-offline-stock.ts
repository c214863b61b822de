/** Lets a browser open the app offline, after Home has been open for a while. */
import { useAtomValue } from 'jotai'
import { useEffect } from 'react'
import type { Language } from '#/domain/language'
import { wait } from '#/domain/wait'
import { languageAtom } from '#/localization/atoms'
import { loadTable } from '#/localization/tables'
import { changeLanguage } from '#/localization/translation'
import { inBackground } from '#/platform/background'
import { startServiceWorker } from '#/platform/service-worker'
import { untilLoaded } from '#/services/until-loaded'

const SETTLED = 5_000

async function stockUp(language: Language, signal: AbortSignal): Promise<void> {
  await wait(SETTLED)
  if (signal.aborted) return
  // The app may have started without the texts of the language.
  await untilLoaded(() => loadTable(language))
  if (signal.aborted) return
  await changeLanguage(language)
  await startServiceWorker()
  const { loadEmoji } = await untilLoaded(
    () => import('#/features/routine-editing/emoji/emoji-words'),
  )
  await untilLoaded(() => loadEmoji(language))
}

export function useOfflineStock(): void {
  const language = useAtomValue(languageAtom)
  useEffect(() => {
    const run = new AbortController()
    inBackground(stockUp(language, run.signal), 'useOfflineStock')
    return () => run.abort()
  }, [language])
}
