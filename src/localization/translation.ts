import type { Locale } from 'date-fns'
import { Language } from '#/domain/language'
import { reportError } from '#/platform/diagnostics'
import { loadTable } from './tables'
import * as english from './tables/en'

export type TranslationKey = keyof typeof english.texts
/** The part of a key after `Prefix`, for tables that list only the ends of keys. */
export type KeySuffix<
  Prefix extends string,
  Key = TranslationKey,
> = Key extends `${Prefix}${infer Rest}` ? Rest : never
export type TextValues = Record<string, string | number>

type Texts = Record<string, string>

const newerTexts = new Map<Language, Texts>()
let currentLanguage = Language.EN
/** The table in use. While a new language loads, this is still the previous language's table. */
let shown: { language: Language; texts: Texts } = { language: Language.EN, texts: english.texts }

/** Searches several tables, because merging thousands of texts would slow down the start. */
function lookUp(key: string, language: Language, texts: Texts): string {
  const layers = [newerTexts.get(language), texts, newerTexts.get(Language.EN), english.texts]
  const found = layers.find(layer => layer && Object.hasOwn(layer, key)) as Texts | undefined
  return found?.[key] ?? key
}

/** Formats elapsed times ("3 hours") in the language of the texts. */
export const dateLocale: { current: Locale } = { current: english.dateLocale }

/**
 * Returns the text of a key in the current language. Placeholders without a value stay, because
 * some texts are filled in later. Call this while rendering: when modules load, the language is not
 * set yet.
 */
export const t = (key: TranslationKey, values?: TextValues): string => translate(key, values)

/** Keeps a smiley on the same line as the text before it. */
const NO_BREAK_SPACE = '\u00a0'

/** Like `t`, but also accepts finished texts, such as a route's name. */
export const translate = (keyOrText: string, values?: TextValues): string =>
  fill(lookUp(keyOrText, shown.language, shown.texts), values)

/** Returns `t` for texts that somebody else will read, in English if the language fails to load. */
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

/** Resolves when the language is in use. If it fails to load, the texts stay as they are. */
export async function changeLanguage(language: Language): Promise<void> {
  currentLanguage = language
  // Browsers use this to choose a voice and to break lines.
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

/** Overrides a language's texts for the rest of this run. */
export function mergeTexts(language: Language, texts: Texts): void {
  newerTexts.set(language, texts)
}
