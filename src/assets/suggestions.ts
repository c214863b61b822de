// Suggested routines belong to the Discover feature, which registers its catalogues here when it
// loads. Pictures and suggestions are read from the same bundle, so the types live at its side.
import type { RoutineTime } from '#/domain/enums'
import type { Language } from '#/domain/language'
import type { OnboardingBadge } from './constants'

export interface CounselOnboardingRoutine {
  type_key: string
  /** Position in its group, from "1". */
  order: string
  occasion: string
  title: string
  emoji: string
  time: `${RoutineTime}`
  /** A routine variant, or "weekly" for a basic routine done twice a week. */
  variant: string
  category_title: string
  category_key: string
  alarmTime: number
  isAlarmEnabled: boolean
}
/** From theme key to that theme's suggestions, in order. */
export type CounselOnboardingRoutineCatalogue = Record<string, CounselOnboardingRoutine[]>

export interface RecommendRoutineCategory {
  index: number
  key: string
  title: string
  color: string
}
export interface RecommendRoutineItem {
  id: string
  title: string
  occasion: string
  emoji: string
  category: string
  time: `${RoutineTime}`
  alarmTime: number
  badge?: OnboardingBadge
}
export interface RecommendRoutineCatalogue {
  CATEGORIES: RecommendRoutineCategory[]
  ROUTINES_LIST: Record<string, RecommendRoutineItem[]>
}

export interface Suggestions {
  getRecommendRoutines(language: Language): RecommendRoutineCatalogue
  getCounselOnboardingRoutines(language: Language): CounselOnboardingRoutineCatalogue
  getExperimentCounselOnboardingRoutines(language: Language): CounselOnboardingRoutineCatalogue
}

let registered: Suggestions = {
  getRecommendRoutines: () => ({ CATEGORIES: [], ROUTINES_LIST: {} }),
  getCounselOnboardingRoutines: () => ({}),
  getExperimentCounselOnboardingRoutines: () => ({}),
}

export const registerSuggestions = (suggestions: Suggestions): void => {
  registered = suggestions
}

export const suggestions: Suggestions = {
  getRecommendRoutines: language => registered.getRecommendRoutines(language),
  getCounselOnboardingRoutines: language => registered.getCounselOnboardingRoutines(language),
  getExperimentCounselOnboardingRoutines: language =>
    registered.getExperimentCounselOnboardingRoutines(language),
}
