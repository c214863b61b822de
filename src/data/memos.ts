import { pickFields } from '#/domain/changes'
import { mergeTexts } from '#/domain/merge-texts'
import type { StoredValues } from '#/domain/record'
import { readRecords } from '#/domain/routines/record-lists'
import { KeptEdits, ownerOfPath, rewrite } from './kept-edits'
import { documentAt } from './records'
import { type SecretRecord, TwinRepository, type TwinTable } from './twins'

/** Each changed memo as the person found it, and as they left it. */
interface MemoEdit {
  /** The private document. */
  path: string
  memos: Record<string, [before: string, after: string]>
}

const changeMemos = <Item extends SecretRecord>(item: Item, { memos }: MemoEdit): Item => {
  const texts = item.data() as Record<string, string>
  const merged = Object.entries(memos).map(([name, [before, after]]) => [
    name,
    mergeTexts(texts[name] ?? '', before, after),
  ])
  return item.copyWith(Object.fromEntries(merged))
}

/** Days and todos, which carry memos: what is written on two phones both stays. */
export abstract class MemoRepository<Item extends SecretRecord> extends TwinRepository<Item> {
  private readonly edits: KeptEdits<MemoEdit>

  constructor(table: TwinTable<Item>) {
    super(table)
    this.edits = new KeptEdits({
      name: this.label('editMemos'),
      ownerOf: ({ path }) => ownerOfPath(path),
      thingOf: ({ path }) => path,
      apply: edits => this.apply(edits),
      keepsRefused: true,
    })
  }

  /** The named memos of an item that is stored, or whose first write has begun. */
  editMemos(before: Item | undefined, after: Item, names: readonly string[]): Promise<boolean> {
    const [old, next] = [before?.data() ?? {}, after.data()] as Record<string, string>[]
    const memos = Object.fromEntries(
      names.map(name => [name, [old![name] ?? '', next![name] ?? ''] as [string, string]]),
    )
    return this.edits.add({ path: this.references(after).closed.path, memos })
  }

  /** The items with the memos that are still to be sent. */
  withMemos(items: readonly Item[]): Item[] {
    const { waiting } = this.edits
    if (waiting.length === 0) return [...items]
    return items.map(item => {
      const { path } = this.references(item).closed
      return waiting.filter(edit => edit.path === path).reduce(changeMemos, item)
    })
  }

  private async apply(edits: MemoEdit[]) {
    const closed = documentAt(edits[0]!.path)
    await rewrite(
      () => [closed],
      (transaction, found) => {
        const [item] = readRecords<Item>(this.table.Kind, found, this.label('editMemos'))
        if (!item) return
        const next = edits.reduce(changeMemos, item).copyWith({ updatedAt: new Date() })
        const names = ['updatedAt', ...edits.flatMap(({ memos }) => Object.keys(memos))]
        const pick = (values: StoredValues) => pickFields(values, names)
        transaction.update(closed, pick(next.data()))
        transaction.update(this.references(next).open, pick(next.publicData()))
      },
    )
    return closed
  }
}
