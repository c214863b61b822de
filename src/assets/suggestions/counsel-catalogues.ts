// The questionnaire's long lists of routines by theme. The last step uses `first-routines.ts`.
import { ALL_ROUTINE_TIMES } from '#/domain/enums'
import { texts as englishTexts } from '#/localization/tables/en'
import { t } from '#/localization/translation'
import { buildCounselCatalogue, COUNSEL_CATEGORY_TITLES, type CounselTheme } from './counsel'
import { COUNSEL_ROUTINES, type CounselRoutineName as Name } from './counsel-routines'
import { catalogueByLanguage, FIXED_CATEGORY_TITLES, type FixedLanguage } from './fixed-languages'

/**
 * Says which routines a catalogue offers and when. Names point into `COUNSEL_ROUTINES`, so titles,
 * emoji and categories are not repeated here.
 */
interface Selection {
  /**
   * Each theme must be present and have a morning list, while `day` and `night` may be left out.
   * The order of names within a list is the order in which they are suggested.
   */
  themes: Record<CounselTheme, { morning: Name[]; day?: Name[]; night?: Name[] }>
  /**
   * Keyed by routine alone, so an occasion goes with its routine in each theme and at each time of
   * day. That is why `lunchVitamins` exists beside `vitamins`: the title is the same, but only the
   * former can say 'post-lunch'. The values are finished texts, not translation keys.
   */
  occasions: Partial<Record<Name, string>>
}

// biome-ignore format: a table, one time of day to a line
const common: Selection['themes'] = {
  morning: {
    morning: ['water', 'windows', 'makeBed', 'teeth', 'breakfast', 'lunchVitamins', 'mood', 'perfume'],
    night: ['read', 'outfit', 'stretch'],
  },
  night: {
    morning: ['water', 'makeBed', 'vitamins', 'mood'],
    night: ['shower', 'tidy', 'outfit', 'read', 'journal', 'stretch', 'bedtime'],
  },
  'daily-life': {
    morning: ['water', 'window', 'makeBed', 'breakfast', 'vitamins'],
    day: ['tidy'],
    night: ['hands', 'spending', 'dishes', 'outfit'],
  },
  'healthy-lifestyle': {
    morning: ['water', 'makeBed', 'meditate', 'sunscreen', 'vitamins'],
    day: ['veggies', 'sixGlasses', 'sun'],
    night: ['spending', 'read', 'journal'],
  },
  'work-out': {
    morning: ['water', 'makeBed', 'weight', 'sunscreen'],
    day: ['sportswear', 'warmUp', 'workout', 'leanMeal', 'vitamins', 'protein', 'sixGlasses'],
    night: ['sleep'],
  },
  'self-care': {
    morning: ['water', 'morningStretch', 'makeBed', 'weight', 'sunscreen', 'perfume', 'leanMeal', 'treat'],
    day: ['sixGlasses'],
    night: ['outfit', 'stretch'],
  },
}

/**
 * Used when `build` gets no language, and also the base of the English selection, which adds
 * `pray` to two themes and keeps these occasions.
 */
const translated: Selection = {
  themes: common,
  occasions: { lunchVitamins: 'post-lunch', stretch: 'Before bed', sunscreen: 'After skincare' },
}

// biome-ignore format: a table, one time of day to a line
const fixed: Record<FixedLanguage, Selection> = {
  en: {
    ...translated,
    themes: {
      ...common,
      morning: {
        ...common.morning,
        morning: ['water', 'windows', 'makeBed', 'pray', 'teeth', 'breakfast', 'lunchVitamins', 'mood', 'perfume'],
      },
      'daily-life': {
        ...common['daily-life'],
        morning: ['water', 'window', 'makeBed', 'pray', 'breakfast', 'vitamins'],
      },
    },
  },
  ko: {
    themes: {
      ...common,
      morning: {
        ...common.morning,
        morning: ['water', 'windows', 'makeBed', 'probiotics', 'breakfast', 'lunchVitamins', 'mood', 'perfume'],
      },
      'daily-life': {
        morning: ['water', 'window', 'makeBed', 'mood', 'breakfast', 'vitamins'],
        day: ['tidy'],
        night: ['spending', 'dishes', 'outfit', 'stretch'],
      },
      'self-care': {
        morning: ['water', 'morningStretch', 'makeBed', 'mood', 'probiotics', 'sunscreen', 'treat'],
        day: ['leanMeal', 'sixGlasses'],
        night: ['outfit', 'read', 'stretch'],
      },
    },
    occasions: {
      water: '일어나자마자',
      probiotics: '아침 먹기 전',
      sunscreen: '스킨케어 후',
      perfume: '외출 전',
      lunchVitamins: '점심 먹고',
      stretch: '자기 전',
    },
  },
  ja: {
    themes: {
      ...common,
      morning: {
        ...common.morning,
        morning: ['water', 'windows', 'makeBed', 'pray', 'breakfast', 'vitamins', 'mood', 'sunscreen', 'perfume'],
      },
      'daily-life': {
        morning: ['water', 'window', 'makeBed', 'mood', 'breakfast', 'vitamins'],
        day: ['tidy'],
        night: ['shower', 'spending', 'dishes', 'outfit'],
      },
      'work-out': { ...common['work-out'], night: [] },
      'self-care': {
        morning: ['water', 'morningStretch', 'makeBed', 'mood', 'sunscreen', 'perfume', 'leanMeal', 'treat'],
        day: ['workout', 'sixGlasses'],
        night: ['outfit', 'stretch'],
      },
    },
    occasions: { water: '起きてすぐ', stretch: '寝る前' },
  },
}

/**
 * With a language, the texts come from fixed tables and don't depend on the interface language.
 * Without one, titles and categories go through `t` and are in the language current at the time of
 * the call.
 */
function build(language?: FixedLanguage) {
  const { themes, occasions } = language ? fixed[language] : translated
  // Rows are grouped by time of day, in the order of `ALL_ROUTINE_TIMES`, and numbered afterwards
  // through the whole theme. The common 'work-out' lists hold 4, 7 and 1 names, giving orders "1"
  // to "12"; Japanese empties the night list and ends at "11".
  return buildCounselCatalogue(theme =>
    ALL_ROUTINE_TIMES.flatMap(time =>
      (themes[theme][time] ?? []).map(name => {
        // Most rows stop after the Japanese title and so become 'basic', while `workout` brings
        // its own 'weekly'.
        const [key, emoji, category, korean, japanese, variant = 'basic'] = COUNSEL_ROUTINES[name]
        // The English text is used as it stands in its table. Korean and Japanese titles are
        // stored without their emoji, so it is put in front here.
        const titles = {
          en: englishTexts[key],
          ko: `${emoji} ${korean}`,
          ja: `${emoji} ${japanese}`,
        }
        // The category is looked up in two steps: 'finance' leads to 'STRINGS_CATEGORY_ECONOMY',
        // and that key leads to the title. The row itself keeps the short 'finance' as its
        // `category_key`.
        const categoryKey = COUNSEL_CATEGORY_TITLES[category]
        // Spreading splits the emoji by code point, where `emoji[0]` would cut most of them in
        // half. Only the first code point is kept, so '☀️' loses its trailing variation selector
        // here but keeps it in the Korean and Japanese titles.
        return {
          title: language ? titles[language] : t(key),
          occasion: occasions[name] ?? '',
          emoji: [...emoji][0],
          time,
          variant,
          category_key: category,
          category_title: language ? FIXED_CATEGORY_TITLES[categoryKey][language] : t(categoryKey),
        }
      }),
    ),
  )
}

/**
 * `build` can fill both places because its language is optional.
 */
export const getCounselOnboardingRoutines = catalogueByLanguage(build, build)
