import type { Locale } from 'date-fns'
import { Language } from '#/domain/language'
import { reportError } from '#/platform/diagnostics'
import { loadTable } from './tables'
import * as english from './tables/en'

export type TranslationKey = keyof typeof english.texts
/** What may follow `Prefix` in a key, for tables that name a family's texts by their ends. */
export type KeySuffix<
  Prefix extends string,
  Key = TranslationKey,
> = Key extends `${Prefix}${infer Rest}` ? Rest : never
export type TextValues = Record<string, string | number>

type Texts = Record<string, string>

const newerTexts = new Map<Language, Texts>()
let currentLanguage = Language.EN
/** The table in use; that of the current language once it is loaded. */
let shown: { language: Language; texts: Texts } = { language: Language.EN, texts: english.texts }

/** Looks through the layers: merging thousands of texts into one table would hold up the start. */
function lookUp(key: string, language: Language, texts: Texts): string {
  const layers = [newerTexts.get(language), texts, newerTexts.get(Language.EN), english.texts]
  const found = layers.find(layer => layer && Object.hasOwn(layer, key)) as Texts | undefined
  return found?.[key] ?? key
}

/** Words elapsed times ("3 hours") in the language of the texts. */
export const dateLocale: { current: Locale } = { current: english.dateLocale }

/**
 * The text of a key in the current language. A placeholder without a value stays as written: some
 * texts are filled again later. Call it while drawing, not when a module loads: the language is not
 * settled then.
 */
export const t = (key: TranslationKey, values?: TextValues): string => translate(key, values)

/** Keeps a smile from standing alone on a line. */
const NO_BREAK_SPACE = '\u00a0'

/** Like `t`, for what may be a key or a finished text, such as a route's name. */
export const translate = (keyOrText: string, values?: TextValues): string =>
  fill(lookUp(keyOrText, shown.language, shown.texts), values)

/** `t` for what somebody else will read. A table that cannot be had gives English. */
export async function loadTranslator(language: Language): Promise<typeof t> {
  const { texts } = await loadTable(language).catch(() => english)
  return (key, values) => fill(lookUp(key, language, texts), values)
}

function fill(text: string, values: TextValues = {}): string {
  return text
    .replace(/\{([^{}]+)\}/g, (placeholder, name) =>
      Object.hasOwn(values, name) ? String(values[name]) : placeholder,
    )
    .replaceAll(' :)', `${NO_BREAK_SPACE}:)`)
}

export const getCurrentLanguage = (): Language => currentLanguage

/** Resolves when the language's table is in use; if it cannot be had, the texts stay as they are. */
export async function changeLanguage(language: Language): Promise<void> {
  currentLanguage = language
  // Browsers choose a voice and break lines by it.
  globalThis.document?.documentElement.setAttribute('lang', language)
  try {
    const table = await loadTable(language)
    if (currentLanguage !== language) return
    shown = { language, texts: table.texts }
    dateLocale.current = table.dateLocale
  } catch (error) {
    reportError(error, `changeLanguage ${language}`)
  }
}

/** Lays newer texts over a language's table for the rest of this run. */
export function mergeTexts(language: Language, texts: Texts): void {
  newerTexts.set(language, texts)
}
