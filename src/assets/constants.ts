import { t } from '#/localization/translation'
import { colors } from './theme'

/** A category or an emotion. It is identified by its name in the current language. */
export interface NamedColor {
  name: string
  backgroundColor: string
}

const weekdays = [
  'COMMON_SUN',
  'COMMON_MON',
  'COMMON_TUE',
  'COMMON_WED',
  'COMMON_THU',
  'COMMON_FRI',
  'COMMON_SAT',
] as const

const categories = [
  ['STRINGS_CATEGORY_MORNING_ROUTINE', 'pastelColor11'],
  ['STRINGS_CATEGORY_EVENING_ROUTINE', 'pastelColor12'],
  ['STRINGS_CATEGORY_HEALTH', 'pastelColor1'],
  ['STRINGS_CATEGORY_PRODUCTIVITY', 'gray10'],
  ['STRINGS_CATEGORY_SELF_CARE', 'pastelColor4'],
  ['STRINGS_CATEGORY_LIFE', 'pastelColor2'],
  ['STRINGS_CATEGORY_LEISURE', 'pastelColor8'],
  ['STRINGS_CATEGORY_RELATIONSHIPS', 'pastelColor3'],
  ['STRINGS_CATEGORY_GROWTH', 'pastelColor7'],
  ['STRINGS_CATEGORY_STUDY', 'pastelColor6'],
  ['STRINGS_CATEGORY_ECONOMY', 'pastelColor9'],
  ['STRINGS_CATEGORY_DREAMS', 'pastelColor10'],
  ['STRINGS_CATEGORY_OTHERS', 'pastelColor13'],
] as const

const pink = 'rgba(253, 167, 223, 0.4)'
const yellow = 'rgba(255, 202, 15, 0.4)'
const lilac = 'rgba(217, 128, 250, 0.1)'
const blue = 'rgba(6, 82, 221, 0.2)'
const red = 'rgba(132, 0, 0, 0.2)'

const emotions = [
  ['STRINGS_STRINGS_EMOTION_LIST_HAPPY', pink],
  ['STRINGS_STRINGS_EMOTION_LIST_EXCITED', pink],
  ['STRINGS_STRINGS_EMOTION_LIST_THRILLED', yellow],
  ['STRINGS_STRINGS_EMOTION_LIST_RELAXED', yellow],
  ['STRINGS_STRINGS_EMOTION_LIST_SURPRISED', lilac],
  ['STRINGS_STRINGS_EMOTION_LIST_DOWN', lilac],
  ['STRINGS_STRINGS_EMOTION_LIST_SAD', blue],
  ['STRINGS_STRINGS_EMOTION_LIST_DEPRESSED', blue],
  ['STRINGS_STRINGS_EMOTION_LIST_UNEASY', red],
  ['STRINGS_STRINGS_EMOTION_LIST_UNHAPPY', red],
  ['STRINGS_STRINGS_EMOTION_LIST_ANGRY', red],
] as const

export const getConstantAssets = () => ({
  WEEK_DAY_LIST: weekdays.map((key, index) => ({ label: t(key), index })),
  CATEGORY: categories.map(
    ([key, color]): NamedColor => ({ name: t(key), backgroundColor: colors[color] }),
  ),
  EMOTION_LIST: emotions.map(
    ([key, backgroundColor]): NamedColor => ({ name: t(key), backgroundColor }),
  ),
})

export enum OnboardingBadge {
  Popular = 'popular',
  Recommend = 'recommend',
}

/** Keys of the suggestion catalogue, which are the Korean names in every language. */
export enum RecommendRoutineVariant {
  health = '건강',
  selfCare = '셀프케어',
  life = '생활',
  productivity = '생산성',
  growth = '성장',
  economy = '경제',
}
