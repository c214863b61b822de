/*
 * Holds the themed ideas as plain rows, from which themed.ts builds its catalogues. The second
 * table is derived from the first and replaces only the group about money, so an edit to another
 * group reaches both. In that group one row is put in front and the others move up by one: the
 * shopping list is 'economy-2' in the first table and 'economy-3' in the second. An id therefore
 * identifies an idea only within its own table. Translated catalogues find a title by the row's
 * key, fixed ones by its id.
 */
import { OnboardingBadge, RecommendRoutineVariant } from '#/assets/constants'
import type { RoutineTime } from '#/domain/enums'
import type { KeySuffix } from '#/localization/translation'

/**
 * Rows are read by position, so the order of the elements matters, and the badge comes last
 * because it can be left out. The id must be unique across the groups of a table. Numbers may have
 * gaps, as between 'health-0' and 'health-2'; closing one would break the link to the fixed
 * titles, which are stored by id. The title is only the end of a translation key: 'POMODORO' is
 * looked up as 'STRINGS_ROUTINE_TITLE_POMODORO'. Its spelling has to match that key exactly, even
 * where it looks odd.
 */
export type ThemedRow = readonly [
  id: string,
  emoji: string,
  time: `${RoutineTime}`,
  title: KeySuffix<'STRINGS_ROUTINE_TITLE_'>,
  badge?: OnboardingBadge,
]

/**
 * Short names for the optional last element of a row. Rows without a badge have four elements, and
 * their items get no badge property at all. The first table has 22 popular and 6 recommended
 * ideas, and the extra idea about money makes it 23 popular ones in the second.
 * suggestions.test.ts expects these totals and the size of each group, so a new row or a changed
 * badge needs new numbers there.
 */
const { Popular, Recommend } = OnboardingBadge

/** Each category is sorted by time of day. */
export const THEMED_ROWS: Record<RecommendRoutineVariant, ThemedRow[]> = {
  [RecommendRoutineVariant.health]: [
    ['health-0', '🥛', 'morning', 'DRINK_A_GLASS_OF_WATER_IN_THE_MORNING', Popular],
    ['health-2', '🦠', 'morning', 'TAKE_PROBIOTIC_SUPPLEMENTS', Recommend],
    ['health-3', '🙆', 'morning', 'MORNING_STRETCHING'],
    ['health-4', '🍎', 'morning', 'ENJOY_BREAKFAST'],
    ['health-5', '🏃', 'morning', 'MORNING_RUNNING'],
    ['health-6', '🦕', 'day', 'NECK_STRETCHING'],
    ['health-7', '🪜', 'day', 'USE_THE_STAIRS_ONCE_A_DAY'],
    ['health-8', '🍋', 'day', 'TAKE_VITAMINS_AFTER_LUNCH'],
    ['health-9', '💧', 'day', 'DRINK_2L_WATER_A_DAY', Popular],
    ['health-10', '🍪', 'day', 'NOTE_OF_SNACKS_EATEN'],
    ['health-11', '☕', 'day', 'COFFEE_UP_TO_2_CUPS', Popular],
    ['health-12', '💪', 'night', '30_MIN_WORKOUT_TWICE_A_WEEK', Popular],
    ['health-13', '🦵', 'night', 'DO_20_SQUATS_EVERYDAY'],
    ['health-14', '👟', 'night', 'ALK_5000_STEPS_EVERY_DAY'],
    ['health-15', '🙆', 'night', 'BEFORE_GOING_TO_BED_STRETCHING'],
    ['health-16', '🏃', 'night', 'EVENING_RUNNING'],
    ['health-17', '🍺', 'night', 'DRINK_NO_MORE_THAN_TWICE_A_WEEK', Popular],
  ],
  [RecommendRoutineVariant.selfCare]: [
    ['self-care-1', '😴', 'morning', 'CHECK_SLEEP_HOURS_RECORD'],
    ['self-care-2', '✍️', 'morning', 'COMPOSE_A_MORNING_PAGE'],
    ['self-care-3', '🪞', 'morning', 'STATE_CLEARLY_SELF_AFFIRMATION'],
    ['self-care-4', '🧴', 'morning', 'MAKE_SURE_TO_PUT_ON_SUNBLOCK', Popular],
    ['self-care-5', '☕', 'morning', 'NO_DRINKING_COFFEE_ON_AN_EMPTY_STOMACH'],
    ['self-care-6', '🌺', 'morning', 'WEAR_MY_FAVORITE_SCENT'],
    ['self-care-7', '📣', 'morning', 'SAY_SOMETHING_TO_CHEER_MYSELF_UP_TODAY', Recommend],
    ['self-care-8', '🥗', 'day', 'ENJOY_A_LIGHT_MEAL_ONCE_A_DAY', Popular],
    ['self-care-10', '😪', 'day', 'TAKE_A_NAP'],
    ['self-care-11', '🚶', 'day', 'WALK_OUTSIDE'],
    ['self-care-12', '💚', 'day', 'DO_ONE_THING_FOR_MYSELF_TODAY', Recommend],
    ['self-care-13', '🧘', 'night', 'DO_AN_L_SIT'],
    ['self-care-15', '🧘', 'night', 'MEDITATION_BEFORE_SLEEP_5_MIN'],
    ['self-care-16', '🙏', 'night', 'WRITE_A_THANK_YOU_JOURNAL'],
    ['self-care-17', '📔', 'night', 'WRITE_A_DIARY_BRIEFLY', Popular],
    ['self-care-18', '✍️', 'night', 'TODAYS_SENTENCE'],
    ['self-care-19', '👏', 'night', 'PRAISE_MYSELF_BEFORE_SLEEP', Popular],
    ['self-care-20', '✨', 'night', 'THINK_OF_SOMETHING_WONDERFUL_TO_DO_TOMORROW', Popular],
  ],
  [RecommendRoutineVariant.life]: [
    ['life-0', '🧺', 'morning', 'MAKE_BED_WITHOUT_DELAY', Popular],
    ['life-1', '🚿', 'morning', 'TAKE_A_BATH_IN_THE_MORNING'],
    ['life-2', '🗑', 'day', 'DELETE_SOME_PHOTOS'],
    ['life-3', '🛁', 'night', 'WASH_AFTER_ARRIVING_HOME', Popular],
    ['life-4', '🧹', 'night', 'CLEAN_UP_3_THINGS_IN_THE_ROOM', Popular],
    ['life-5', '👕', 'night', 'PREPARE_CLOTHES_TO_PICK_TOMORROW'],
    ['life-6', '💤', 'night', 'GO_TO_BED_ON_TARGET_TIME1'],
    ['life-7', '📵', 'night', 'USE_MOBILE_PHONE_ON_BED', Recommend],
  ],
  [RecommendRoutineVariant.productivity]: [
    ['productivity-0', '⏰', 'day', 'TIME_CHECK_FOR_GOING_TO_WORK'],
    ['productivity-1', '🧽', 'day', 'ORGANIZE_YOUR_SEATS_BEFORE_STARTING_WORK'],
    ['productivity-2', '☕', 'day', 'DRINK_CAFFEINATED_COFFEE', Popular],
    ['productivity-3', '🏁', 'day', 'ALL_TODAYS_KEY_TASKS_COMPLETED', Popular],
    ['productivity-4', '🍅', 'day', 'POMODORO'],
    ['productivity-5', '📈', 'day', 'PRODUCTIVITY_REVIEW', Recommend],
    ['productivity-7', '📝', 'day', 'LIST_TOMORROWS_TO_DOS1'],
  ],
  [RecommendRoutineVariant.growth]: [
    ['growth-0', '📰', 'morning', 'READ_A_NEWSLETTER_IN_THE_MORNING', Popular],
    ['growth-1', '🎯', 'morning', '20_MIN_MORNING_FOCUS_FOR_SELF_DEVELOPMENT'],
    ['growth-2', '🔎', 'morning', 'READ_CONTENT_IN_A_FIELD_OF_INTEREST'],
    ['growth-3', '🎬', 'morning', 'WATCH_AN_INSPIRING_VIDEO_CLIP'],
    ['growth-4', '🗣', 'morning', 'MORNING_LANGUAGE_LEARNING_ON_PHONE'],
    ['growth-5', '📰', 'day', 'THOROUGH_NEWSLETTER_READING_IN_SPARE_TIME', Popular],
    ['growth-6', '📖', 'day', 'READ_AFTER_LUNCH'],
    ['growth-7', '💡', 'day', 'LIST_TODAYS_LESSONS_LEARNED', Popular],
    ['growth-8', '📚', 'day', 'READ_CONTENT_EVERY_DAY'],
    ['growth-9', '📚', 'night', 'STUDY_AFTER_WORK', Popular],
    ['growth-10', '📱', 'night', 'SNS_TIME_UP_TO_3_HOURS'],
    ['growth-11', '📔', 'night', 'TODAYS_JOURNAL', Popular],
    ['growth-12', '📖', 'night', 'READ_BEFORE_SLEEP', Recommend],
  ],
  [RecommendRoutineVariant.economy]: [
    ['economy-0', '📊', 'day', '10_MIN_STOCK_MARKET_MONITORING', Popular],
    ['economy-1', '🥤', 'day', 'TAKE_OUT_COFFEE_ONCE_A_WEEK'],
    ['economy-2', '🧾', 'night', 'LIST_WHAT_I_BOUGHT_TODAY', Popular],
  ],
}

/** Korean, English and Japanese have one more idea about money, which shifts the other ids. */
export const FIXED_THEMED_ROWS: typeof THEMED_ROWS = {
  ...THEMED_ROWS,
  [RecommendRoutineVariant.economy]: [
    ['economy-0', '💸', 'day', 'TRACK_SPENDING_RECORD', Popular],
    ...THEMED_ROWS[RecommendRoutineVariant.economy].map(
      ([, ...row], index): ThemedRow => [`economy-${index + 1}`, ...row],
    ),
  ],
}
