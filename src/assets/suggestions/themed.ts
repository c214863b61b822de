// Routine ideas by category, for the Discover tab.

import { type OnboardingBadge, RecommendRoutineVariant } from '#/assets/constants'
import { colors } from '#/assets/theme'
import type { RoutineTime } from '#/domain/enums'
import { t } from '#/localization/translation'
import {
  type CategoryTitleKey,
  catalogueByLanguage,
  FIXED_CATEGORY_TITLES,
  type FixedLanguage,
} from './fixed-languages'
import { FIXED_THEMED_ROWS, THEMED_ROWS, type ThemedRow } from './themed-rows'
import fixedTitles from './themed-titles.json'

export interface RecommendRoutineCategory {
  index: number
  key: RecommendRoutineVariant
  title: string
  /** The background of the category's chip while it is selected. */
  color: string
}

export interface RecommendRoutineItem {
  id: string
  title: string
  occasion: string
  emoji: string
  /** The title of its category. */
  category: string
  time: `${RoutineTime}`
  alarmTime: number
  badge?: OnboardingBadge
}

export interface RecommendRoutineCatalogue {
  CATEGORIES: RecommendRoutineCategory[]
  ROUTINES_LIST: Record<string, RecommendRoutineItem[]>
}

const { health, selfCare, life, productivity, growth, economy } = RecommendRoutineVariant

/**
 * The position gives each category its index, from 0 for health to 5 for economy, and sets the
 * order of CATEGORIES.
 */
const categories = [
  [health, 'STRINGS_CATEGORY_HEALTH', 'rgba(18, 203, 196, 0.2)'],
  [selfCare, 'STRINGS_CATEGORY_SELF_CARE', 'rgba(6, 82, 221, 0.2)'],
  [life, 'STRINGS_CATEGORY_LIFE', 'rgba(196, 229, 56, 0.4)'],
  [productivity, 'STRINGS_CATEGORY_PRODUCTIVITY', 'rgba(7, 135, 50, 0.2)'],
  [growth, 'STRINGS_CATEGORY_GROWTH', 'rgba(223, 110, 74, 0.2)'],
  [economy, 'STRINGS_CATEGORY_ECONOMY', 'rgba(255, 202, 15, 0.4)'],
] as const

/**
 * What differs between fixed and translated catalogues. The optional ownColors replaces the
 * colours above only for the categories that it names.
 */
interface Source {
  rows: typeof THEMED_ROWS
  categoryTitle(key: CategoryTitleKey): string
  title(row: ThemedRow): string
  ownColors?: Partial<Record<RecommendRoutineVariant, string>>
}

/**
 * Category titles are resolved first, because each item carries the finished title of its
 * category, not a key.
 */
function build({ rows, categoryTitle, title, ownColors }: Source): RecommendRoutineCatalogue {
  const CATEGORIES = categories.map(([key, titleKey, color], index) => ({
    index,
    key,
    title: categoryTitle(titleKey),
    color: ownColors?.[key] ?? color,
  }))
  const itemsOf = (category: RecommendRoutineCategory) =>
    rows[category.key].map((row): RecommendRoutineItem => {
      // The gap skips the title's key, since finding the title is left to the source.
      const [id, emoji, time, , badge] = row
      const item = { id, title: title(row), emoji, time, category: category.title }
      // Spreading an undefined badge adds nothing, so an item without one has no such property.
      return { ...item, occasion: '', alarmTime: 0, ...(badge && { badge }) }
    })
  return {
    CATEGORIES,
    ROUTINES_LIST: Object.fromEntries(
      CATEGORIES.map(category => [category.key, itemsOf(category)]),
    ),
  }
}

function buildFixed(language: FixedLanguage) {
  const titles: Record<string, string> = fixedTitles[language]
  return build({
    rows: FIXED_THEMED_ROWS,
    categoryTitle: key => FIXED_CATEGORY_TITLES[key][language],
    // Looked up by id, so an id that changes in the rows must change in the JSON file as well.
    title: ([id]) => titles[id],
  })
}

/**
 * Uses the interface language at the time of the call, whichever code was asked for.
 */
const getRecommendRoutinesGlobal = () =>
  build({
    rows: THEMED_ROWS,
    categoryTitle: t,
    title: ([, , , key]) => t(`STRINGS_ROUTINE_TITLE_${key}`),
    ownColors: { [selfCare]: colors.pastelColor4 },
  })

/**
 * Two calls with 'ko' return the same object, so callers must not modify it. 'de' gets a new one
 * each time.
 */
export const getRecommendRoutines = catalogueByLanguage(buildFixed, getRecommendRoutinesGlobal)
