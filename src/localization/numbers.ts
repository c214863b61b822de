import { isNumericTrackRoutine, type RoutineVariant } from '#/domain/routines/routine-variant'
import { getCurrentLanguage } from './translation'

const getDecimalMark = (): string => (0.1).toLocaleString(getCurrentLanguage()).charAt(1)

/** Some routines record a number, which is stored with a decimal point. Other memos are free text. */
export const formatShortMemo = (shortMemo: string, variant: RoutineVariant | null): string =>
  isNumericTrackRoutine(variant) ? shortMemo.replaceAll('.', getDecimalMark()) : shortMemo

/**
 * Turns a typed number into the form in which it is stored. A comma in the result separates
 * thousands, like the point in the German 8.000. Japanese keyboards type "７０。５".
 */
export function parseShortMemo(typed: string): string {
  const number = typed.normalize('NFKC').replace('。', '.').trim()
  if (getDecimalMark() === '.') return number
  return number.replace(/[.,]/g, mark => (mark === '.' ? ',' : '.'))
}
