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

/** Half a flag would be a letter. */
const LAST_CHARACTER = /[\u{1f1e6}-\u{1f1ff}]?.$/su

/**
 * Returns the previous text if the new one is not a number where one is required. If the new text is
 * too long, the end of what was inserted is left out.
 */
export function acceptText(row: Row, type: MemoType, previous: string, typed: string): string {
  // Some Vietnamese keyboards type tone marks as separate characters.
  let text = type === MemoType.Short ? typed.normalize() : typed
  if (recordsNumber(row, type)) {
    const isWeight = row.routineVariant === RoutineVariant.Weight
    text = isWeight ? text.replace(/[^\d.,-]/g, '').replace(',', '.') : text.replaceAll(',', '')
    if (!isWeight && text.trim() !== '' && !isNumber(text)) return previous
  }
  const isTooLong = (memo: string) =>
    memo.length > longestMemo(type, previous) ||
    (type === MemoType.Short && getByte(memo) > Math.max(MAX_SHORT_BYTES, getByte(previous)))
  let rest = previous
  while (!text.endsWith(rest)) rest = rest.slice(1)
  let inserted = text.slice(0, text.length - rest.length)
  while (isTooLong(inserted + rest)) inserted = inserted.replace(LAST_CHARACTER, '')
  return inserted + rest
}
