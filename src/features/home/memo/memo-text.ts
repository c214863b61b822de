import { MemoType } from '#/domain/enums'
import { type HomeTableItemInfo, HomeTableItemVariant } from '#/domain/home-table/home-table-item'
import { isNumericTrackRoutine, RoutineVariant } from '#/domain/routines/routine-variant'
import { getByte } from '#/ui/numbers'

const MAX_LENGTH: Record<MemoType, number> = { [MemoType.Short]: 5, [MemoType.Long]: 500 }
/** The record cell has room for three Korean syllables or five Latin letters. */
const MAX_SHORT_BYTES = 7

/** A text that was merged from two devices can be too long, and must stay editable. */
export const longestMemo = (type: MemoType, held: string): number =>
  Math.max(MAX_LENGTH[type], held.length)

type Row = Pick<HomeTableItemInfo, 'variant' | 'routineVariant'>

/** Some routines store the number that they record as their short memo. */
export const recordsNumber = ({ variant, routineVariant }: Row, type: MemoType): boolean =>
  type === MemoType.Short &&
  variant === HomeTableItemVariant.Routine &&
  isNumericTrackRoutine(routineVariant)

export const isNumber = (text: string): boolean =>
  /^\s*[+-]?(\d+\.?\d*|\.\d+)(e[+-]?\d+)?\s*$/i.test(text)

/** Returns the previous text if the new one is invalid or too long. */
export function acceptText(row: Row, type: MemoType, previous: string, text: string): string {
  if (type === MemoType.Long) return text
  if (recordsNumber(row, type)) {
    if (row.routineVariant === RoutineVariant.Weight)
      return text.replace(/[^\d.,-]/g, '').replace(',', '.')
    if (text.trim() !== '' && !isNumber(text)) return previous
  }
  return getByte(text) > Math.max(MAX_SHORT_BYTES, getByte(previous)) ? previous : text
}
