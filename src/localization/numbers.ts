import { isNumericTrackRoutine, type RoutineVariant } from '#/domain/routines/routine-variant'
import { getCurrentLanguage } from './translation'

const getDecimalMark = (): string => (0.1).toLocaleString(getCurrentLanguage()).charAt(1)

/** Some routines record a number, which is stored with a decimal point. Other memos are free text. */
export const formatShortMemo = (shortMemo: string, variant: RoutineVariant | null): string =>
  isNumericTrackRoutine(variant) ? shortMemo.replaceAll('.', getDecimalMark()) : shortMemo

/** Turns a typed number into the form in which it is stored. */
export const parseShortMemo = (typed: string): string => typed.replaceAll(getDecimalMark(), '.')
