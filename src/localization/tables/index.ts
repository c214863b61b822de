import type { Locale } from 'date-fns'
import { Language } from '#/domain/language'
import * as english from './en'

export interface LanguageTable {
  /** Missing texts are shown in English. */
  texts: Record<string, string>
  dateLocale: Locale
}

/** Each language is a separate file, so that nobody downloads all nineteen. */
const loaders: Record<Language, () => Promise<LanguageTable>> = {
  [Language.KO]: () => import('./ko'),
  // The fallback. `import()` would make a browser wait for the screens' shared script.
  [Language.EN]: async () => english,
  [Language.JA]: () => import('./ja'),
  [Language.FR]: () => import('./fr'),
  [Language.ES]: () => import('./es'),
  [Language.VI]: () => import('./vi'),
  [Language.ID]: () => import('./id'),
  [Language.DE]: () => import('./de'),
  [Language.TH]: () => import('./th'),
  [Language.PT]: () => import('./pt'),
  [Language.ZH_Hans]: () => import('./zh-Hans'),
  [Language.ZH_Hant]: () => import('./zh-Hant'),
  [Language.SV]: () => import('./sv'),
  [Language.IT]: () => import('./it'),
  [Language.NL]: () => import('./nl'),
  [Language.MS]: () => import('./ms'),
  [Language.NB]: () => import('./nb'),
  [Language.PL]: () => import('./pl'),
  [Language.DA]: () => import('./da'),
}

export const loadTable = (language: Language): Promise<LanguageTable> => loaders[language]()
