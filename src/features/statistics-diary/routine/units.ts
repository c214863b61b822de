/*
 * Maps a routine's variant to the text placed after its number: a translation for weight, step
 * count and emotion, a fixed string for the others.
 */
import { RoutineVariant } from '#/domain/routines/routine-variant'
import { t } from '#/localization/translation'

/** The unit to append to a tracked value. */
export function getUnit(variant: RoutineVariant): string {
  if (variant === RoutineVariant.Weight) return t('LONG_MEMO_LIST_UNIT_OF_MEASURE_WEIGHT')
  if (variant === RoutineVariant.StepCount) return t('LONG_MEMO_LIST_UNIT_OF_MEASURE_STEP_COUNT')
  if (variant === RoutineVariant.Emotion) return t('LONG_MEMO_LIST_UNIT_OF_MEASURE_EMOTION')
  return variant === RoutineVariant.Book ? 'p' : ''
}
