import { applyChanges, changedFields } from './changes'
import { mergeTexts } from './merge-texts'
import type { StoredValues } from './record'
import { isTimeStampRoutine, isTrackRoutine, type RoutineVariant } from './routines/routine-variant'

export const TODO_MEMOS = ['shortMemo', 'longMemo', 'retrospect']

/** The memos that people write themselves. Other short memos contain a measured value. */
export const getMemoFields = (variant: RoutineVariant | null | undefined): string[] =>
  isTrackRoutine(variant) || isTimeStampRoutine(variant) ? ['longMemo'] : ['shortMemo', 'longMemo']

export const isOneLine = (memo: string): boolean => memo === 'shortMemo'

interface WithMemos {
  data(): StoredValues
  copyWith(changes: object): this
}

/** Like `applyChanges`, but keeps both texts if a memo was also changed elsewhere. */
export function applyWithMemos<Item extends WithMemos>(
  current: Item,
  before: Item,
  after: Item,
  memoFields: readonly string[],
): Item {
  const [held, old, next] = [current, before, after].map(item => item.data()) as [
    Record<string, string>,
    Record<string, string>,
    Record<string, string>,
  ]
  const memos = changedFields(before, after)
    .filter(name => memoFields.includes(name))
    .map(name => [
      name,
      mergeTexts(held[name] ?? '', [[old[name] ?? '', next[name] ?? '']], isOneLine(name)),
    ])
  return applyChanges(current, before, after).copyWith(Object.fromEntries(memos))
}
