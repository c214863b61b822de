/** Common routines that the morning and evening pickers offer. */
import {
  COUNSEL_CATEGORY_TITLES,
  type CounselCategory,
  type CounselOnboardingRoutine,
} from '#/assets/suggestions/counsel'
import { type KeySuffix, t } from '#/localization/translation'
import type { CounselOnboardingOngoingRoutine } from '#/services/route-params'

/**
 * Holds suffixes of translation keys, not texts, so the compiler rejects a routine or occasion
 * without a translation.
 */
type Row = readonly [
  title: KeySuffix<'STRINGS_ROUTINE_'>,
  emoji: string,
  category: CounselCategory,
  occasion?: KeySuffix<'STRINGS_OCCASION_'>,
]

/**
 * The position in a list becomes the routine's `order`, so moving a row also changes how picks are
 * sorted. Each emoji must match the one that begins the translated title.
 */
const rows: Record<`${CounselOnboardingOngoingRoutine}`, Row[]> = {
  morning: [
    ['DRINK_WATER', '🥛', 'health', 'RIGHT_OUT_OF_BED'],
    ['OPEN_WINDOWS', '🌞', 'life'],
    ['MAKE_BED', '🧺', 'life'],
    ['STRETCH_MORNING', '🙆', 'health'],
    ['BREAKFAST', '🍎', 'health'],
    ['BRUSH_TEETH', '💧', 'health'],
    ['VITAMINS', '🍋', 'health', 'POST_LUNCH'],
    ['TAKE_PROBIOTICS', '💊', 'health'],
    ['LIST_TODO_TODAY', '✅', 'productivity'],
  ],
  night: [
    ['READ', '📚', 'self-improvement'],
    ['WIRTE_A_JOURNAL', '📝', 'self-improvement'],
    ['WORKOUT_2DAYS', '💪', 'health'],
    ['CLEAN', '🧹', 'life'],
    ['WASHING_UP', '💦', 'life'],
    ['SHOWER', '🚿', 'life'],
    ['DRINK_WATER_2', '💧', 'health'],
    ['WALK_5000', '🏃', 'health'],
    ['STRETCH_BEFORE_BED', '🙆', 'health', 'BEFORE_BED'],
  ],
}

/**
 * Translates on each call, so the titles follow the current language. `MAKE_BED` at index 2 gets
 * order '3'. Both lists count from '1', so an order is unique only within one time of day. The
 * `alarmTime` of 0 becomes null in `toFirstRoutines`.
 */
export const getOngoingRoutines = (time: keyof typeof rows): CounselOnboardingRoutine[] =>
  rows[time].map(([title, emoji, category, occasion], index) => ({
    type_key: time,
    time,
    order: String(index + 1),
    title: t(`STRINGS_ROUTINE_${title}`),
    occasion: occasion ? t(`STRINGS_OCCASION_${occasion}`) : '',
    emoji,
    variant: 'basic',
    category_key: category,
    category_title: t(COUNSEL_CATEGORY_TITLES[category]),
    alarmTime: 0,
    isAlarmEnabled: false,
  }))
