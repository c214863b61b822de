/*
 * Lists the recommended routine sets as plain data: translation keys, emoji, categories and repeat
 * settings, but no finished texts or loaded pictures. The catalogue reads the table on first use,
 * joins the stems and names into keys, translates them and fills in the defaults. A routine row
 * therefore states only what differs from a daily routine without an alarm. The order of the rows
 * is the order of the cards in the feed, and a new set needs its texts and its picture as well as
 * its row here.
 */
import type { commonImages } from '#/assets/images'
import { RoutineSetCategory, RoutineTime } from '#/domain/enums'
import type { RecurrenceDay } from '#/domain/routines/recurrence-day'
import { RoutineVariant } from '#/domain/routines/routine-variant'
import type { TranslationKey } from '#/localization/translation'
import type { RoutineSet, RoutineSetRoutineInfo, SetCategory } from './routine-set'

/**
 * The key of a routine's title is `routineStem` + name. The keys of its description and optional
 * occasion are the same with `_CONTENT` and `_OCCASION` added.
 */
export type RoutineRow = [
  name: string,
  icon: string,
  category: SetCategory,
  times: RoutineTime[],
  exceptions?: { title?: TranslationKey; description?: TranslationKey } & Partial<
    Pick<RoutineSetRoutineInfo, 'recurrenceDays' | 'recurrenceTimes' | 'routineVariant'>
  >,
]

/**
 * One card and its detail page. The catalogue takes these fields one by one, so a new field has no
 * effect until it is read there. Texts are given as keys because the table is evaluated on import,
 * which can be before the language is known.
 */
export interface SetRow {
  /**
   * Must differ from the ids of all other cards, including the promotions and web cards that the
   * feed adds. The feed's test counts the distinct ids.
   */
  id: string
  /**
   * A full key that is used as it stands and not built from the stem. In the first four sets it
   * equals the stem; in the others it is the stem with '_TITLE' added. It becomes the title of
   * both the card and its page.
   */
  title: TranslationKey
  /** The start of the keys that end in `_INTRODUCE` and `_REQUIRED_TIME`. */
  stem: string
  /**
   * Joined to a routine's name without a separator, so it has to end in an underscore: the pet
   * set's stem and 'WALK' give 'ROUTINE_SET_PET_ROUTINE_STRINGS_TITLE_WALK', and '_CONTENT' after
   * that gives the description. The titan set's stem stops at 'STRINGS_', so two of its names
   * bring their own 'TITLE_'. As a plain string it is not checked by the compiler, and each letter
   * must match the key of the text, 'STIRNGS' included. The test finds a key without a text,
   * because the key itself then shows up in the page.
   */
  routineStem: string
  /**
   * Replaces the key built from the stem when the text has another name. The work set needs it, as
   * its key ends in '_REQUIRE_TIME'; the other sets leave it out and get the stem with
   * '_REQUIRED_TIME'.
   */
  requiredTime?: TranslationKey
  /**
   * Passed on to the card unchanged. Here only the nice morning set has one.
   */
  badge?: RoutineSet['badge']
  /**
   * Decides under which chips the set appears: one match is enough, so a set with MorningRoutine
   * and Famous is shown under both. The order is kept for the labels on the card and its page. It
   * is independent of the categories of the routines: the cleaning set is in Life, while its
   * routines are in SelfCare and Health. Each chip needs at least two sets to pass the feed's
   * test.
   */
  categories: SetCategory[]
  /**
   * The name of a picture, not the picture. The import above is for types only, so this table
   * loads no images, yet a misspelt name still fails to compile. The catalogue looks the name up
   * and uses the picture for the card and the page header. The test expects a different picture
   * for each set.
   */
  picture: keyof typeof commonImages
  /**
   * Shown in this order. Within one set the translated titles must differ, which the test checks;
   * different sets may use the same routine name, as 'BREAKFAST' does, because the stem keeps the
   * keys apart.
   */
  routines: RoutineRow[]
}

/**
 * RoutineSetCategory.All is not among them: its chip shows the whole feed without looking at
 * categories, so no set has to list it.
 */
const { MorningRoutine, Famous, Productivity, Life, SelfCare, Health } = RoutineSetCategory
/**
 * A routine can have several times of day, so rows hold a list: brushing teeth has all three,
 * washing hands only Day.
 */
const { Morning, Day, Night } = RoutineTime
/**
 * Given in a row's exceptions, and copied from there into the finished routine. Weight marks the
 * routine that measures body weight, Emotion the condition checks. The other routines get no
 * routineVariant at all.
 */
const { Emotion, Weight } = RoutineVariant
/**
 * Takes the place of the default days, because exceptions are applied last. All five routines of
 * the work set share this one array, so changing it in place would change them all. Without the
 * type annotation it would be inferred as string[], which is too wide for recurrenceDays.
 */
const WORKING_DAYS: RecurrenceDay[] = ['MO', 'TU', 'WE', 'TH', 'FR']
/**
 * Used by the weekend cleaning, which the test expects to be described as 'Weekends'. Routines
 * that count times instead, such as those with recurrenceTimes: 3, keep the default days and are
 * described as '3× a week'.
 */
const WEEKEND: RecurrenceDay[] = ['SA', 'SU']

/** Newest first. */
// biome-ignore format: a table, one routine to a line
export const ROUTINE_SET_TABLE: SetRow[] = [
  {
    id: 'recommend_routine_240809_7',
    title: 'ROUTINE_SET_MARIT_OLSANDE_ROUTINE_TITLE',
    stem: 'ROUTINE_SET_MARIT_OLSANDE_ROUTINE_TITLE',
    routineStem: 'ROUTINE_SET_MARIT_OLSANDE_ROUTINE_TITLE_STRINGS_TITLE_',
    categories: [MorningRoutine, Famous],
    picture: 'recommendRoutineImageMaritOlsande',
    routines: [
      ['TEETH', '🪥', MorningRoutine, [Morning], { description: 'ROUTINE_SET_MARIT_OLSANDE_ROUTINE_TITLE_TEETH_CONTENT' }],
      ['CAPPUCCINO', '☕', MorningRoutine, [Morning]],
      ['GYM', '🏋️‍♀️', MorningRoutine, [Morning]],
      ['EXERCISE', '🤸‍♀️', MorningRoutine, [Morning]],
      ['MEDITATION', '🧘‍♀️', MorningRoutine, [Morning]],
      ['BREAKFAST', '🍳', MorningRoutine, [Morning]],
    ],
  },
  {
    id: 'recommend_routine_240809_6',
    title: 'ROUTINE_SET_GAVRIL_TENNICK_ROUTINE_TITLE',
    stem: 'ROUTINE_SET_GAVRIL_TENNICK_ROUTINE_TITLE',
    routineStem: 'ROUTINE_SET_GAVRIL_TENNICK_ROUTINE_TITLE_STRINGS_TITLE_',
    categories: [MorningRoutine, Famous, Productivity],
    picture: 'recommendRoutineImageGavrilTennick',
    routines: [
      ['WATER', '💧', MorningRoutine, [Morning]],
      ['YOGA', '🧘‍♂️', MorningRoutine, [Morning]],
      ['SUN', '🌞', MorningRoutine, [Morning]],
      ['20_MIN_EXERCISE', '🏃‍♀️', MorningRoutine, [Morning], { title: 'ROUTINE_SET_LISET_MARAUD_ROUTINE_TITLE_STRINGS_TITLE_20_MIN_EXERCISE' }],
      ['COLD_SHOWER', '❄️', MorningRoutine, [Morning]],
      ['30MIN_WORKOUT', '🏋️‍♂️', MorningRoutine, [Morning]],
      ['CAFFEINE', '☕', MorningRoutine, [Morning]],
    ],
  },
  {
    id: 'recommend_routine_240801_5',
    title: 'ROUTINE_SET_LISET_MARAUD_ROUTINE_TITLE',
    stem: 'ROUTINE_SET_LISET_MARAUD_ROUTINE_TITLE',
    routineStem: 'ROUTINE_SET_LISET_MARAUD_ROUTINE_TITLE_STRINGS_TITLE_',
    categories: [MorningRoutine, Famous],
    picture: 'recommendRoutineImageLisetMaraud',
    routines: [
      ['WAKE_UP', '☀️', MorningRoutine, [Morning]],
      ['WATER', '💧', MorningRoutine, [Morning]],
      ['BREAKFAST', '🍎', MorningRoutine, [Morning]],
      ['20_MIN_EXERCISE', '🏃‍♀️', MorningRoutine, [Morning]],
      ['NEWSPAPER', '📰', MorningRoutine, [Morning]],
      ['SKIN_CARE', '🧴', MorningRoutine, [Morning]],
      ['PLAN', '📋', MorningRoutine, [Morning]],
      ['IDEA', '🎨', MorningRoutine, [Morning]],
    ],
  },
  {
    id: 'recommend_routine_240801_4',
    title: 'ROUTINE_SET_TEODOR_BRASK_ROUTINE_TITLE',
    stem: 'ROUTINE_SET_TEODOR_BRASK_ROUTINE_TITLE',
    routineStem: 'ROUTINE_SET_TEODOR_BRASK_ROUTINE_TITLE_STRINGS_TITLE_',
    categories: [Productivity, Famous],
    picture: 'recommendRoutineImageTeodorBrask',
    routines: [
      ['SLEEP_CHECK', '🌅', Productivity, [Morning]],
      ['TREADMILL', '🏃‍♂️', Productivity, [Morning]],
      ['NEWSPAPER', '📰', Productivity, [Morning]],
      ['TIME', '🕔', Productivity, [Morning, Day]],
      ['DISH_WASH', '🧽', Productivity, [Night]],
      ['READ', '📚', Productivity, [Night]],
    ],
  },
  {
    id: 'recommend_routine_240801_3',
    title: 'ROUTINE_SET_PET_ROUTINE_TITLE',
    stem: 'ROUTINE_SET_PET_ROUTINE',
    routineStem: 'ROUTINE_SET_PET_ROUTINE_STRINGS_TITLE_',
    categories: [Life],
    picture: 'recommendRoutineImagePet',
    routines: [
      ['WALK', '🐾', Life, [Morning]],
      ['HEALTH_MEAL', '🍽', Life, [Morning]],
      ['CLEAN', '🧹', Life, [Morning, Day, Night]],
      ['PLAY', '🎾', Life, [Day, Night]],
      ['CHECK', '💦', Life, [Day, Night]],
      ['REST', '🌙', Life, [Night]],
    ],
  },
  {
    id: 'recommend_routine_240801_2',
    title: 'ROUTINE_SET_CLEAN_ROUTINE_TITLE',
    stem: 'ROUTINE_SET_CLEAN_ROUTINE',
    routineStem: 'ROUTINE_SET_CLEAN_ROUTINE_STIRNGS_TITLE_',
    categories: [Life],
    picture: 'recommendRoutineImageClean',
    routines: [
      ['SWEEP', '🧹', SelfCare, [Morning, Night]],
      ['BED', '🛏', SelfCare, [Morning]],
      ['BATHROOM', '🧼', Health, [Morning, Night]],
      ['WASH_DISH', '🍽', Health, [Morning, Day, Night]],
      ['SMALL_STUFF', '📚', SelfCare, [Morning, Day, Night]],
      ['WEEKEND_CLEAN', '🧽', SelfCare, [Morning, Day, Night], { recurrenceDays: WEEKEND }],
    ],
  },
  {
    id: 'recommend_routine_240801_1',
    title: 'ROUTINE_SET_HYGIENE_ROUTINE_TITLE',
    stem: 'ROUTINE_SET_HYGIENE_ROUTINE',
    routineStem: 'ROUTINE_SET_HYGIENE_ROUTINE_STIRNGS_TITLE_',
    categories: [SelfCare, Life],
    picture: 'recommendRoutineImageHygiene',
    routines: [
      ['BED_AIR', '🛏', SelfCare, [Morning]],
      ['MORNING_SHOWER', '🚿', SelfCare, [Morning]],
      ['BRUSH_TEETH', '🪥', Health, [Morning, Day, Night]],
      ['WASH_HAND', '🧼', Health, [Day]],
      ['CLEAN_HOUSE', '🧽', Health, [Day]],
      ['NIGHT_SHOWER', '🛁', SelfCare, [Night]],
    ],
  },
  {
    id: 'recommend_routine_240701_9',
    title: 'ROUTINE_SET_DIET_ROUTINE_TITLE',
    stem: 'ROUTINE_SET_DIET_ROUTINE',
    routineStem: 'ROUTINE_SET_DIET_ROUTINE_STRINGS_TITLE_',
    categories: [Health],
    picture: 'recommendRoutineImageDiet',
    routines: [
      ['MEASURE_BODYWEIGHT', '💛', Health, [Morning], { routineVariant: Weight }],
      ['LIGHT_EATING', '🥗', Health, [Night]],
      ['DRINK_WATER', '💧', Health, [Morning, Day, Night]],
      ['3_TIME_30_MIN', '💪', Health, [Night], { recurrenceTimes: 3 }],
      ['6000_STEPS', '👟', Health, [Day, Night]],
      ['10_MIN_STRETCH', '🙆', Health, [Night]],
    ],
  },
  {
    id: 'recommend_routine_240701_8',
    title: 'ROUTINE_SET_BEAUTY_ROUTINE_TITLE',
    stem: 'ROUTINE_SET_BEAUTY_ROUTINE',
    routineStem: 'ROUTINE_SET_BEAUTY_ROUTINE_STRINGS_TITLE_',
    categories: [SelfCare, Health],
    picture: 'recommendRoutineImageBeauty',
    routines: [
      ['SUNSCREEN', '🧴', SelfCare, [Morning]],
      ['2L_WATER', '💧', SelfCare, [Morning, Day, Night]],
      ['LIGHT_MEAL', '🥗', SelfCare, [Night]],
      ['SPOON', '🥄', SelfCare, [Morning]],
      ['USE_STAIRS', '🪜', SelfCare, [Day]],
      ['DEEP_SLEEP', '😴', SelfCare, [Night]],
    ],
  },
  {
    id: 'recommend_routine_240701_7',
    title: 'ROUTINE_SET_WORK_ROUTINE_TITLE',
    stem: 'ROUTINE_SET_WORK_ROUTINE',
    routineStem: 'ROUTINE_SET_WORK_ROUTINE_STRINGS_TITLE_',
    requiredTime: 'ROUTINE_SET_WORK_ROUTINE_REQUIRE_TIME',
    categories: [Productivity],
    picture: 'recommendRoutineImageWork',
    routines: [
      ['MAKE_COFFEE', '☕', Productivity, [Morning], { recurrenceDays: WORKING_DAYS }],
      ['IMPORTANT_WORK_CHECK', '📌', Productivity, [Morning], { recurrenceDays: WORKING_DAYS }],
      ['START_IMPORTANT_WORK', '🚀', Productivity, [Morning], { recurrenceDays: WORKING_DAYS }],
      ['POMODORO', '🍅', Productivity, [Morning, Day], { recurrenceDays: WORKING_DAYS }],
      ['CLEAN_DESK', '🧽', Productivity, [Day, Night], { recurrenceDays: WORKING_DAYS }],
    ],
  },
  {
    id: 'recommend_routine_240701_6',
    title: 'ROUTINE_SET_TITAN_MORNING_ROUTINE_TITLE',
    stem: 'ROUTINE_SET_TITAN_MORNING_ROUTINE',
    routineStem: 'ROUTINE_SET_TITAN_MORNING_ROUTINE_STRINGS_',
    categories: [MorningRoutine, Productivity],
    picture: 'recommendRoutineImageTitanMorning',
    routines: [
      ['TITLE_MAKE_THE_BED', '🛏', MorningRoutine, [Morning]],
      ['TITLE_MEDITATION', '🧘', MorningRoutine, [Morning]],
      ['LIGHT_EXERCISE', '🤸', MorningRoutine, [Morning]],
      ['TEA_TIME', '🍵', MorningRoutine, [Morning]],
      ['DIARY', '📔', MorningRoutine, [Morning]],
    ],
  },
  {
    id: 'recommend_routine_240701_5',
    title: 'ROUTINE_SET_SELF_CARE_ROUTINE_TITLE',
    stem: 'ROUTINE_SET_SELF_CARE_ROUTINE',
    routineStem: 'ROUTINE_SET_SELF_CARE_ROUTINE_STRINGS_TITLE_',
    categories: [SelfCare],
    picture: 'recommendRoutineImageSelfCare',
    routines: [
      ['MORNING_CONDITION_CHECK', '✅', SelfCare, [Morning], { routineVariant: Emotion }],
      ['CHEER_UP', '📣', SelfCare, [Morning]],
      ['STRETCH', '🙆', SelfCare, [Day]],
      ['NIGHT_CONDITION_CHECK', '✅', SelfCare, [Night], { routineVariant: Emotion }],
      ['GOOD_THINKING', '🌙', SelfCare, [Night]],
    ],
  },
  {
    id: 'recommend_routine_240701_4',
    title: 'ROUTINE_SET_MIRACLE_MORNING_ROUTINE_TITLE',
    stem: 'ROUTINE_SET_MIRACLE_MORNING_ROUTINE',
    routineStem: 'ROUTINE_SET_MIRACLE_MORNING_ROUTINE_STRINGS_TITLE_',
    categories: [MorningRoutine],
    picture: 'recommendRoutineImageMiracleMorning',
    routines: [
      ['WAKE_UP', '⏰', MorningRoutine, [Morning]],
      ['MEDITATION', '🧘', MorningRoutine, [Morning]],
      ['SPEAK_LOUD', '📣', MorningRoutine, [Morning]],
      ['IMAGINE_GOAL', '🎯', MorningRoutine, [Morning]],
      ['1_MIN_EXERCISE', '🤸', MorningRoutine, [Morning]],
      ['READ_BOOK', '📖', MorningRoutine, [Morning]],
      ['WRITE', '✍️', MorningRoutine, [Morning]],
    ],
  },
  {
    id: 'recommend_routine_240701_3',
    title: 'ROUTINE_SET_WORK_OUT_ROUTINE_TITLE',
    stem: 'ROUTINE_SET_WORK_OUT_ROUTINE',
    routineStem: 'ROUTINE_SET_WORK_OUT_ROUTINE_STRINGS_TITLE_',
    categories: [Health],
    picture: 'recommendRoutineImageWorkOut',
    routines: [
      ['PLAN_WEEK', '🗓', Health, [Night], { recurrenceDays: ['SU'] }],
      ['CHANGE_SPORTSWEAR', '👟', Health, [Night], { recurrenceTimes: 3 }],
      ['3_TIME_30_MIN', '💪', Health, [Night], { recurrenceTimes: 3 }],
      ['TAKE_SHOWER', '🚿', Health, [Night], { recurrenceTimes: 3 }],
    ],
  },
  {
    id: 'recommend_routine_240701_2',
    title: 'ROUTINE_SET_MIND_CARE_ROUTINE_TITLE',
    stem: 'ROUTINE_SET_MIND_CARE_ROUTINE',
    routineStem: 'ROUTINE_SET_MIND_CARE_ROUTINE_STRINGS_TITLE_',
    categories: [SelfCare],
    picture: 'recommendRoutineImageMindCare',
    routines: [
      ['MORNING_MEDITATION', '🧘', SelfCare, [Morning]],
      ['SMILE', '😊', SelfCare, [Morning, Day]],
      ['COMPLIMENT', '👏', SelfCare, [Night]],
      ['WRITE_DIARY', '📔', SelfCare, [Night]],
    ],
  },
  {
    id: 'recommend_routine_240701_1',
    title: 'ROUTINE_SET_NICE_MORNING_ROUTINE_TITLE',
    stem: 'ROUTINE_SET_NICE_MORNING_ROUTINE',
    routineStem: 'ROUTINE_SET_NICE_MORNING_ROUTINE_STRINGS_TITLE_',
    badge: 'best',
    categories: [MorningRoutine, Health],
    picture: 'recommendRoutineImageNiceMorning',
    routines: [
      ['TAKE_WATER', '🥛', MorningRoutine, [Morning], { description: 'ROUTINE_SET_NICE_MORNING_ROUTINE_STRINGS_TITLE_TAKE_WATER_DESCRIPTION' }],
      ['5_MIN_STRETCH', '🙆', MorningRoutine, [Morning]],
      ['MORNING_CONDITION_CHECK', '✅', MorningRoutine, [Morning], { routineVariant: Emotion }],
      ['BREAKFAST', '🍎', MorningRoutine, [Morning]],
      ['SMILE', '😊', MorningRoutine, [Morning]],
    ],
  },
]
