import { Language } from '#/domain/language'

/** These languages have their own catalogues. All others get a translated one. */
const FIXED_LANGUAGES = [Language.KO, Language.EN, Language.JA] as const
export type FixedLanguage = (typeof FIXED_LANGUAGES)[number]

/** Fixed catalogues are cached. Translated ones are built at every call. */
export function catalogueByLanguage<Catalogue>(
  fixed: (language: FixedLanguage) => Catalogue,
  translated: () => Catalogue,
) {
  const built: Partial<Record<FixedLanguage, Catalogue>> = {}
  return (code: string): Catalogue => {
    const language = FIXED_LANGUAGES.find(candidate => candidate === code)
    if (!language) return translated()
    built[language] ??= fixed(language)
    return built[language]
  }
}

/** These must match the translation tables, so that the routine form recognises them. */
export const FIXED_CATEGORY_TITLES = {
  STRINGS_CATEGORY_HEALTH: { ko: '건강', en: 'Health', ja: '健康' },
  STRINGS_CATEGORY_SELF_CARE: { ko: '셀프케어', en: 'Self-care', ja: 'セルフケア' },
  STRINGS_CATEGORY_LIFE: { ko: '생활', en: 'Life', ja: '生活' },
  STRINGS_CATEGORY_PRODUCTIVITY: { ko: '생산성', en: 'Productivity', ja: '生産性' },
  STRINGS_CATEGORY_GROWTH: { ko: '성장', en: 'Self-improvement', ja: '成長' },
  STRINGS_CATEGORY_ECONOMY: { ko: '경제', en: 'Finance', ja: '経済' },
}
export type CategoryTitleKey = keyof typeof FIXED_CATEGORY_TITLES
