/** Brings an edit of a diary into the stored one, which may hold answers that the edit never saw. */
import equal from 'fast-deep-equal'
import { applyChanges } from '#/domain/changes'
import { formatDateId } from '#/domain/dates'
import type { DailyRetrospect, DailyRetrospectItem } from './daily-retrospect'

/** A day's diary as the person saw it, and as they left it. */
export interface DiaryEdit {
  before: DailyRetrospect
  after: DailyRetrospect
}

/** Where two phones wrote into the same answer, both texts stay. */
function mergeTexts(stored: string, before: string, after: string): string {
  if (before === after || stored === after) return stored
  if (stored === before || stored === '') return after
  if (before !== '' && stored.includes(before)) return stored.replace(before, () => after)
  if (after.includes(stored)) return after
  return stored.includes(after) ? stored : `${stored}\n${after}`
}

function mergeItem(
  stored: DailyRetrospectItem,
  before: DailyRetrospectItem | undefined,
  after: DailyRetrospectItem,
): DailyRetrospectItem {
  // A question that the edit adds says nothing of an answer that is stored for it.
  const old = before ?? { ...after, enabled: !after.enabled, contents: '' }
  const changed = Object.entries(after).filter(
    ([name, value]) => value !== old[name as keyof DailyRetrospectItem],
  )
  return {
    ...stored,
    ...Object.fromEntries(changed),
    ...(old.contents !== after.contents && { enabled: after.enabled }),
    contents: mergeTexts(stored.contents, old.contents, after.contents),
  }
}

const labelsOf = ({ items }: DailyRetrospect): string[] => items.map(({ label }) => label)

export function mergeDiary(stored: DailyRetrospect, { before, after }: DiaryEdit): DailyRetrospect {
  // The questions are the stored ones, unless changing them was the edit.
  const [leading, other] = equal(labelsOf(before), labelsOf(after))
    ? [stored, after]
    : [after, stored]
  const items = [...new Set([...labelsOf(leading), ...labelsOf(other)])].flatMap(label => {
    const [storedItem, beforeItem, afterItem] = [stored, before, after].map(diary =>
      diary.items.find(item => item.label === label),
    )
    if (storedItem && afterItem) return [mergeItem(storedItem, beforeItem, afterItem)]
    if (afterItem) return leading === after || !equal(afterItem, beforeItem) ? [afterItem] : []
    if (!storedItem || !beforeItem) return storedItem ? [storedItem] : []
    return storedItem.contents ? [{ ...storedItem, enabled: false }] : []
  })
  return applyChanges(stored, before, after).copyWith({ items })
}

/** The diaries with the edits made to them, in the edits' order; a first edit of a day adds it. */
export function applyDiaryEdits(
  diaries: readonly DailyRetrospect[],
  edits: readonly DiaryEdit[],
): DailyRetrospect[] {
  const byDay = new Map(diaries.map(diary => [formatDateId(diary.date), diary]))
  for (const edit of edits) {
    const day = formatDateId(edit.after.date)
    const stored = byDay.get(day)
    byDay.set(day, stored ? mergeDiary(stored, edit) : edit.after)
  }
  return [...byDay.values()]
}
