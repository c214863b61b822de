/** What a browser fetches once Home has stood for a while, for the times without a network. */
import { useAtomValue } from 'jotai'
import { useEffect } from 'react'
import { findLocalized } from '#/assets/find-localized'
import { enResources, getChangeResource } from '#/assets/resources'
import { getFontFamily } from '#/domain/font-family'
import type { Language } from '#/domain/language'
import { wait } from '#/domain/wait'
import { languageAtom } from '#/localization/atoms'
import { loadTable } from '#/localization/tables'
import { changeLanguage } from '#/localization/translation'
import { inBackground } from '#/platform/background'
import { holdPicture } from '#/platform/held-pictures'
import { keepApp } from '#/platform/kept-app'
import { afterInteractions } from '#/platform/schedule'
import { untilLoaded } from '#/services/until-loaded'
import { loadScreen } from './route-screen'
import { everydayRoutes } from './screens'

const SETTLED = 5_000
/** A few files at a time, between frames: the person's own requests come first. */
const BATCH = 6

/** What screens load only when they need it. A test fails for a script that is missing here. */
const extras: ((language: Language) => Promise<unknown>)[] = [
  () => import('lottie-web/build/player/lottie_light'),
  () => import('#/ui/video-player'),
  () => import('html2canvas'),
  () => import('#/platform/passing-documents'),
  async language =>
    (await import('#/features/routine-editing/emoji/emoji-words')).loadEmoji(language),
]

/** Videos have stills in their place, and the intro's large pictures are for newcomers. */
const leftOut = /^intro|Video/

const picturesOf = (language: Language): number[] =>
  Object.entries({ ...enResources, ...getChangeResource(language) })
    .filter(([name]) => !leftOut.test(name))
    .map(([, source]) => findLocalized(source, language))

/** A face that failed cannot be asked for again; the system's font then stands in for it. */
async function loadFaces(language: Language): Promise<unknown> {
  const letters = [...new Set(Object.values((await loadTable(language)).texts).join(''))].join('')
  const load = (weight: number) =>
    document.fonts.load(`${weight} 1em ${getFontFamily(language)}`, letters)
  return Promise.allSettled([400, 500, 600, 700].map(load))
}

async function stockUp(language: Language, signal: AbortSignal): Promise<void> {
  await wait(SETTLED)
  const loads = [
    // The start may have had to do without the language's texts.
    () => loadTable(language).then(() => changeLanguage(language)),
    ...everydayRoutes.map(name => () => loadScreen(name)),
    ...extras.map(load => () => load(language)),
    ...picturesOf(language).map(picture => () => holdPicture(picture)),
    () => loadFaces(language),
  ]
  while (loads.length > 0) {
    await new Promise<void>(afterInteractions)
    if (signal.aborted) return
    await Promise.all(loads.splice(0, BATCH).map(untilLoaded<unknown>))
  }
  await keepApp()
}

export function useOfflineStock(): void {
  const language = useAtomValue(languageAtom)
  useEffect(() => {
    const run = new AbortController()
    inBackground(stockUp(language, run.signal), 'useOfflineStock')
    return () => run.abort()
  }, [language])
}
