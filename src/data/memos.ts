/*
 * Queues memo changes as pairs of old and new text, and merges them into whatever text is current.
 * Until an edit is sent, `withMemos` lays it over the items that were read. `apply` later does the
 * same merge on the stored private document, in a transaction, and writes the result to both
 * twins.
 */
import { pickFields } from '#/domain/changes'
import { withEdits } from '#/domain/last-edits'
import { mergeMemo } from '#/domain/memo-fields'
import type { TextEdit } from '#/domain/merge-texts'
import type { StoredValues } from '#/domain/record'
import { readRecords } from '#/domain/routines/record-lists'
import { type Kept, OptimisticEdits, ownerOfPath, rewrite } from './optimistic-edits'
import { documentAt } from './records'
import { type SecretRecord, TwinRepository, type TwinTable } from './twins'

interface MemoEdit {
  /** The private document. */
  path: string
  /**
   * The text before and after by field name, such as `memo: ['A quite day', 'A quiet day']`.
   */
  memos: Record<string, TextEdit>
}

/**
 * Merges each memo once, with all its edits in order. Fields that no edit names stay as they are.
 */
const changeMemos = <Item extends SecretRecord>(item: Item, edits: MemoEdit[]): Item => {
  const texts = item.data() as Record<string, string>
  const names = new Set(edits.flatMap(({ memos }) => Object.keys(memos)))
  const merged = [...names].map(name => [
    name,
    mergeMemo(
      name,
      texts[name] ?? '',
      edits.flatMap(({ memos }) => (memos[name] ? [memos[name]] : [])),
    ),
  ])
  return item.copyWith(Object.fromEntries(merged))
}

/** Days and todos, which carry memos: what is written on two phones both stays. */
export abstract class MemoRepository<Item extends SecretRecord> extends TwinRepository<Item> {
  private readonly edits: OptimisticEdits<MemoEdit>

  constructor(table: TwinTable<Item>) {
    super(table)
    // A refused edit stays in the queue, so `withMemos` still shows its text after `editMemos` has
    // resolved to false.
    this.edits = new OptimisticEdits({
      name: this.label('editMemos'),
      ownerOf: ({ path }) => ownerOfPath(path),
      thingOf: ({ path }) => path,
      apply: edits => this.apply(edits),
      keepsRefused: true,
    })
  }

  /** The named memos of an item that is stored, or whose first write has begun. */
  editMemos(before: Item | undefined, after: Item, names: readonly string[]): Promise<boolean> {
    // Without `before`, every old text is empty, so the whole new text counts as added.
    const [old, next] = [before?.data() ?? {}, after.data()] as Record<string, string>[]
    const memos = Object.fromEntries(
      names.map(name => [name, [old![name] ?? '', next![name] ?? ''] as const]),
    )
    return this.edits.add({ path: this.references(after).closed.path, memos })
  }

  /** The items with the memos that are still to be sent. */
  withMemos(items: readonly Item[]): Item[] {
    // The getter parses the device's storage on each access, so it is read once for all items.
    const { waiting } = this.edits
    if (waiting.length === 0) return [...items]
    return items.map(item => {
      const { path } = this.references(item).closed
      const own = waiting.filter(({ edit }) => edit.path === path)
      return withEdits(item, own, changeMemos)
    })
  }

  private async apply(edits: Kept<MemoEdit>[]) {
    const closed = documentAt(edits[0]!.edit.path)
    await rewrite(
      () => [closed],
      (transaction, found) => {
        const [item] = readRecords<Item>(this.table.Kind, found, this.label('editMemos'))
        const next = item && withEdits(item, edits, changeMemos)
        // Covers two cases: the document does not exist, so both are undefined, or it already
        // contains every edit.
        if (next === item) return
        const names = edits.flatMap(({ edit }) => Object.keys(edit.memos))
        // `lastEdits` must be written along with the texts, or a repeated send would merge the
        // same edits again.
        const pick = (values: StoredValues) => pickFields(values, ['lastEdits', ...names])
        const updatedAt = new Date()
        // Only the picked fields are updated, so changes to other fields survive.
        transaction.update(closed, { ...pick(next.data()), updatedAt })
        transaction.update(this.references(next).open, { ...pick(next.publicData()), updatedAt })
      },
    )
    // Returned even if nothing was written, so that the client's cache catches up before the edits
    // are dropped.
    return [closed]
  }
}
