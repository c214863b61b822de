// Shared by the questionnaire's catalogues: their themes, categories and rows.
import type { RoutineTime } from '#/domain/enums'

/** These are used in route parameters and analytics events, so never change one. */
const COUNSEL_THEMES = [
  'morning',
  'night',
  'daily-life',
  'healthy-lifestyle',
  'work-out',
  'self-care',
] as const
export type CounselTheme = (typeof COUNSEL_THEMES)[number]

export const COUNSEL_CATEGORY_TITLES = {
  health: 'STRINGS_CATEGORY_HEALTH',
  life: 'STRINGS_CATEGORY_LIFE',
  'self-care': 'STRINGS_CATEGORY_SELF_CARE',
  'self-improvement': 'STRINGS_CATEGORY_GROWTH',
  finance: 'STRINGS_CATEGORY_ECONOMY',
  productivity: 'STRINGS_CATEGORY_PRODUCTIVITY',
} as const
export type CounselCategory = keyof typeof COUNSEL_CATEGORY_TITLES

export interface CounselOnboardingRoutine {
  type_key: string
  /** Position in its group, from "1". */
  order: string
  occasion: string
  title: string
  emoji: string
  time: `${RoutineTime}`
  /** A routine variant, or "weekly" for a basic routine done twice a week. */
  variant: 'basic' | 'emotion' | 'weight' | 'weekly'
  category_title: string
  category_key: CounselCategory
  alarmTime: number
  isAlarmEnabled: boolean
}

export type CounselOnboardingRoutineCatalogue = Record<CounselTheme, CounselOnboardingRoutine[]>

type Content = Omit<CounselOnboardingRoutine, 'type_key' | 'order' | 'alarmTime' | 'isAlarmEnabled'>

export const buildCounselCatalogue = (contentOf: (theme: CounselTheme) => Content[]) =>
  Object.fromEntries(
    COUNSEL_THEMES.map(theme => [
      theme,
      contentOf(theme).map((content, index) => ({
        ...content,
        type_key: theme,
        order: String(index + 1),
        alarmTime: 0,
        isAlarmEnabled: false,
      })),
    ]),
  ) as CounselOnboardingRoutineCatalogue

/** Maps each theme to itself, in order. */
export const getRoutineCategoryKey = () =>
  Object.fromEntries(COUNSEL_THEMES.map(theme => [theme, theme])) as { [T in CounselTheme]: T }
