/*
 * Defines the kinds of routine, reads them from stored text and sorts them into families that
 * other code can ask about. The families are built by one helper, and tracked routines are the
 * numeric ones plus Emotion.
 */
import { parserOf } from '#/domain/enums'

export enum RoutineVariant {
  Basic = 'basic',
  /** A condition check with emotions. */
  Emotion = 'emotion',
  Weight = 'weight',
  StepCount = 'step-count',
  Book = 'book',
  PeriodChallenge = 'period-challenge',
  CountChallenge = 'count-challenge',
  TimeStamp = 'time-stamp',
  Vocabulary = 'vocabulary',
}

const parseKnownVariant = parserOf(RoutineVariant, RoutineVariant.Basic)

/** Condition checks used to be stored as "track". */
export const parseRoutineVariant = (text: unknown): RoutineVariant =>
  text === 'track' ? RoutineVariant.Emotion : parseKnownVariant(text)

type Variant = RoutineVariant | null | undefined

/**
 * Null and undefined belong to no family, so callers can pass a variant that is not known yet.
 */
const isOneOf =
  (...variants: RoutineVariant[]) =>
  (variant: Variant): boolean =>
    variant != null && variants.includes(variant)

export const isNumericTrackRoutine = isOneOf(
  RoutineVariant.StepCount,
  RoutineVariant.Weight,
  RoutineVariant.Book,
  RoutineVariant.Vocabulary,
)
/**
 * Emotion is tracked but not numeric.
 */
export const isTrackRoutine = (variant: Variant): boolean =>
  variant === RoutineVariant.Emotion || isNumericTrackRoutine(variant)
export const isTimeStampRoutine = isOneOf(RoutineVariant.TimeStamp)
export const isChallengeRoutine = isOneOf(
  RoutineVariant.PeriodChallenge,
  RoutineVariant.CountChallenge,
)
