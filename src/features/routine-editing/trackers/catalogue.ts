import { ALL_ROUTINE_TIMES, RoutineTime } from '#/domain/enums'
import { DEFAULT_ICON } from '#/domain/routines/routine-record-template'
import { RoutineVariant } from '#/domain/routines/routine-variant'
import type { TranslationKey } from '#/localization/translation'

/** A habit that records a value. Names are keys, or texts that are the same in every language. */
export interface TrackRoutineDefinition {
  variant: RoutineVariant
  buttonLabel: string
  title: string
  icon: string
  category: string[]
  time: RoutineTime[]
}

/** Ties the names below to the texts that there are. */
const named = (key: TranslationKey): string => key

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
    // What is timed, only the person knows.
    title: '',
    icon: '⏰',
    category: [],
    time: ALL_ROUTINE_TIMES,
  },
]

/** With the one that only developers see so far. */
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

export const TRACK_ROUTINE_ONBOARDING = [
  { emoji: '📊', description: 'CONSTANTS_TRACK_ROUTINES_ONBOARDING_DESCRIPTION_1' },
  { emoji: DEFAULT_ICON, description: 'CONSTANTS_TRACK_ROUTINES_ONBOARDING_DESCRIPTION_3' },
] as const
