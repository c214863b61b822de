// The first routines that the questionnaire suggests at its end.
import type { RoutineTime } from '#/domain/enums'
import { Language } from '#/domain/language'
import { type KeySuffix, t } from '#/localization/translation'
import {
  buildCounselCatalogue,
  COUNSEL_CATEGORY_TITLES,
  type CounselCategory,
  type CounselOnboardingRoutine,
  type CounselOnboardingRoutineCatalogue,
  type CounselTheme,
} from './counsel'

/**
 * Unlike the rows of the long lists, these carry their own time of day, so the same routine can be
 * in the morning in one theme and at night in another, as `DRINK_WATER` is. The title is only the
 * end of a translation key: 'MAKE_BED' is read as 'STRINGS_ROUTINE_MAKE_BED'. `KeySuffix` ties it
 * to the existing keys, so a wrong ending does not compile.
 */
type Row = readonly [
  title: KeySuffix<'STRINGS_ROUTINE_'>,
  emoji: string,
  time: `${RoutineTime}`,
  category: CounselCategory,
  more?: {
    /**
     * Also the end of a key: 'POST_LUNCH' becomes 'STRINGS_OCCASION_POST_LUNCH'. It belongs to the
     * row, so a routine can have an occasion in one theme and none in another, as `SUNSCREEN`
     * does.
     */
    occasion?: KeySuffix<'STRINGS_OCCASION_'>
    /**
     * Needed only for routines that are not 'basic', here the mood and weight trackers.
     */
    variant?: CounselOnboardingRoutine['variant']
  },
]

/**
 * The place of a row in its list becomes its `order`, so moving a row renumbers those after it.
 * Language conditions replace a row or change its time but never drop one, which keeps the length
 * the same everywhere: seven rows for 'morning' and six for each other theme. The table is built
 * anew on each call, once per theme for a catalogue.
 */
function rowsOf(language: string): Record<CounselTheme, Row[]> {
  // Any other string, known or not, takes the general rows. In 'daily-life', Korean and Japanese
  // tidy up by day and have `ACCOUNT_BOOK` fifth, while the others tidy up at night and have
  // `WASHING_UP` there. The fourth morning row does not use this flag, because only Japanese gets
  // `PRAY` in place of `SUNSCREEN`.
  const isKoreanOrJapanese = language === Language.KO || language === Language.JA
  return {
    morning: [
      ['DRINK_WATER', '🥛', 'morning', 'health', { occasion: 'RIGHT_OUT_OF_BED' }],
      ['MAKE_BED', '🧺', 'morning', 'life'],
      ['MOOD_TRACKER_MORNING', '✅', 'morning', 'self-care', { variant: 'emotion' }],
      language === Language.JA
        ? ['PRAY', '🙏', 'morning', 'life']
        : ['SUNSCREEN', '🙂', 'morning', 'self-care', { occasion: 'AFTER_SKINCARE' }],
      ['BREAKFAST', '🍎', 'morning', 'health'],
      ['VITAMINS', '🍋', 'morning', 'health', { occasion: 'POST_LUNCH' }],
      ['PERFUME', '🌺', 'morning', 'self-care', { occasion: 'BEFORE_GOING_OUT' }],
    ],
    night: [
      ['DRINK_WATER', '🥛', 'night', 'health', { occasion: 'RIGHT_OUT_OF_BED' }],
      ['SHOWER_AT_HOME', '🚿', 'night', 'self-care'],
      ['READ_10MIN', '📚', 'night', 'self-improvement'],
      ['PICK_OUT_OUTFIT', '👕', 'night', 'life'],
      ['STRETCH_BEFORE_BED', '🙆', 'night', 'health'],
      ['GO_TO_BED_ON_TIME', '💤', 'night', 'health'],
    ],
    'daily-life': [
      ['DRINK_WATER', '🥛', 'morning', 'health', { occasion: 'RIGHT_OUT_OF_BED' }],
      ['OPEN_WINDOWS', '🌞', 'morning', 'life'],
      ['MAKE_BED', '🧺', 'morning', 'life'],
      ['TIDY_UP_ROOM', '🧹', isKoreanOrJapanese ? 'day' : 'night', 'life'],
      isKoreanOrJapanese
        ? ['ACCOUNT_BOOK', '💸', 'night', 'finance']
        : ['WASHING_UP', '💦', 'night', 'life'],
      ['PICK_OUT_OUTFIT', '👕', 'night', 'life'],
    ],
    'healthy-lifestyle': [
      ['DRINK_WATER', '🥛', 'morning', 'health', { occasion: 'RIGHT_OUT_OF_BED' }],
      ['MOOD_TRACKER_MORNING', '✅', 'morning', 'self-care', { variant: 'emotion' }],
      ['TRACK_WEIGHT', '💛', 'morning', 'self-care', { variant: 'weight' }],
      ['VITAMINS', '🍋', 'morning', 'health', { occasion: 'POST_LUNCH' }],
      ['WORKOUT', '💪', 'morning', 'health'],
      ['DRINK_WATER_2', '💧', 'day', 'health'],
    ],
    'work-out': [
      ['DRINK_WATER', '🥛', 'morning', 'health', { occasion: 'RIGHT_OUT_OF_BED' }],
      ['TRACK_WEIGHT', '💛', 'morning', 'self-care', { variant: 'weight' }],
      ['SUNSCREEN', '🙂', 'morning', 'self-care'],
      ['WORKOUT', '💪', 'morning', 'self-care', { occasion: 'AFTER_SKINCARE' }],
      ['DRINK_WATER_2', '💧', 'day', 'health'],
      isKoreanOrJapanese
        ? ['NECK_STRETCHES', '🦕', 'day', 'health']
        : ['GET_SOME_VEGGIES_IN', '🥗', 'day', 'health'],
    ],
    'self-care': [
      ['DRINK_WATER', '🥛', 'morning', 'health', { occasion: 'RIGHT_OUT_OF_BED' }],
      ['MAKE_BED', '🧺', 'morning', 'life'],
      ['TRACK_WEIGHT', '💛', 'morning', 'self-care', { variant: 'weight' }],
      ['SUNSCREEN', '🙂', 'morning', 'self-care', { occasion: 'AFTER_SKINCARE' }],
      ['MOOD_TRACKER_MORNING', '✅', 'morning', 'self-care', { variant: 'emotion' }],
      ['PICK_OUT_OUTFIT', '👕', 'night', 'life'],
    ],
  }
}

/** `language` selects the rows. Their texts are in the current interface language. */
export const getExperimentCounselOnboardingRoutines = (
  language: string,
): CounselOnboardingRoutineCatalogue =>
  buildCounselCatalogue(theme =>
    rowsOf(language)[theme].map(([title, emoji, time, category, { occasion, variant } = {}]) => ({
      title: t(`STRINGS_ROUTINE_${title}`),
      occasion: occasion ? t(`STRINGS_OCCASION_${occasion}`) : '',
      emoji,
      time,
      variant: variant ?? 'basic',
      category_key: category,
      category_title: t(COUNSEL_CATEGORY_TITLES[category]),
    })),
  )
