/*
 * Lists the trackers a user can add, with the values that prefill the form of each. The entries
 * are plain data: names stay untranslated here and useOpenTracker translates them when a tracker
 * is opened, so the lists do not depend on the language at load time.
 */
import { ALL_ROUTINE_TIMES, RoutineTime } from '#/domain/enums'
import { DEFAULT_ICON } from '#/domain/routines/routine-record-template'
import { RoutineVariant } from '#/domain/routines/routine-variant'
import type { TranslationKey } from '#/localization/translation'

/** A habit that records a value. Names are translation keys, or texts for every language. */
export interface TrackRoutineDefinition {
  /**
   * Also decides where useOpenTracker leads: to a preview page for some variants, straight to the
   * form for the others.
   */
  variant: RoutineVariant
  buttonLabel: string
  /**
   * Becomes the title of the new routine, separate from the label on the button.
   */
  title: string
  icon: string
  /**
   * Each entry is translated on its own. An empty list gives the routine no category.
   */
  category: string[]
  time: RoutineTime[]
}

/** Makes the compiler check that the translation key exists. */
const named = (key: TranslationKey): string => key

/**
 * Several entries hold the ALL_ROUTINE_TIMES array itself, not a copy, so changing one entry's
 * time in place would change the others too.
 */
export const TRACK_ROUTINES: TrackRoutineDefinition[] = [
  {
    variant: RoutineVariant.Emotion,
    buttonLabel: named('CONSTANTS_TRACK_ROUTINES_CONDITION_BUTTON_LABEL'),
    title: named('CONSTANTS_TRACK_ROUTINES_CONDITION_TITLE'),
    icon: '✅',
    category: [],
    time: ALL_ROUTINE_TIMES,
  },
  {
    variant: RoutineVariant.Weight,
    buttonLabel: named('CONSTANTS_TRACK_ROUTINES_WEIGHT_BUTTON_LABEL'),
    title: named('CONSTANTS_TRACK_ROUTINES_WEIGHT_TITLE'),
    icon: '💛',
    category: [named('CONSTANTS_TRACK_ROUTINES_WEIGHT_CATEGORY')],
    time: [RoutineTime.Morning],
  },
  {
    variant: RoutineVariant.StepCount,
    buttonLabel: named('CONSTANTS_TRACK_ROUTINES_STEP_COUNT_BUTTON_LABEL'),
    title: named('CONSTANTS_TRACK_ROUTINES_STEP_COUNT_TITLE'),
    icon: '🐾',
    category: [named('CONSTANTS_TRACK_ROUTINES_STEP_COUNT_CATEGORY')],
    time: [RoutineTime.Night],
  },
  {
    variant: RoutineVariant.Book,
    buttonLabel: named('CONSTANTS_TRACK_ROUTINES_READ_BOOK_BUTTON_LABEL'),
    title: named('CONSTANTS_TRACK_ROUTINES_READ_BOOK_BUTTON_LABEL'),
    icon: '📚',
    category: [named('CONSTANTS_TRACK_ROUTINES_READ_BOOK_CATEGORY')],
    time: ALL_ROUTINE_TIMES,
  },
  {
    variant: RoutineVariant.TimeStamp,
    buttonLabel: named('CONSTANTS_TRACK_ROUTINES_TIME_STAMP_BUTTON_LABEL'),
    // Empty, because only the person knows what to time.
    title: '',
    icon: '⏰',
    category: [],
    time: ALL_ROUTINE_TIMES,
  },
]

/** Includes the tracker that only developers can see so far. */
export const EASTER_EGG_TRACK_ROUTINES: TrackRoutineDefinition[] = [
  ...TRACK_ROUTINES,
  {
    variant: RoutineVariant.Vocabulary,
    buttonLabel: '🖊️ 단어 공부 기록',
    title: '🖊️ 단어 공부 기록',
    icon: '🖊️',
    category: [named('CONSTANTS_TRACK_ROUTINES_READ_BOOK_CATEGORY')],
    time: ALL_ROUTINE_TIMES,
  },
]

/**
 * "as const" keeps each description a literal type, so it can be checked as a translation key
 * where it is used.
 */
export const TRACK_ROUTINE_ONBOARDING = [
  { emoji: '📊', description: 'CONSTANTS_TRACK_ROUTINES_ONBOARDING_DESCRIPTION_1' },
  { emoji: DEFAULT_ICON, description: 'CONSTANTS_TRACK_ROUTINES_ONBOARDING_DESCRIPTION_3' },
] as const
