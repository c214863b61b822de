import {
  applyEdit,
  changedFields,
  editOf,
  type FieldEdit,
  joinEdits,
  pickFields,
} from '#/domain/changes'
import { withEdits } from '#/domain/last-edits'
import { groupBy } from '#/domain/lists'
import { isOneLine } from '#/domain/memo-fields'
import { mergeTexts, type TextEdit } from '#/domain/merge-texts'
import { readRecords } from '#/domain/routines/record-lists'
import { type Kept, OptimisticEdits, ownerOfPath, rewrite } from './optimistic-edits'
import { documentAt } from './records'
import { type SecretRecord, TwinRepository, type TwinTable } from './twins'

interface ItemEdit<Item> {
  before: Item
  after: Item
  /** The names of the memo fields. If two devices write the same memo, both texts are kept. */
  memos: readonly string[]
}

/** As stored in the queue, with serialized items. */
interface KeptEdit extends ItemEdit<string> {
  path: string
}

/** The fields that a tick changes. */
const TICK = ['status', 'isSuccessOrRestAppliedInAchievement']

interface Edited extends SecretRecord {
  readonly updatedAt: Date
  serialize(): string
}

/**
 * Only the first and the last value of each field count, so a change that was undone has no effect.
 * If another device has changed the same field, the later change wins. Text that was written in a
 * secret item stays secret until somebody who has read it makes it public.
 */
function applyEdits<Item extends Edited>(
  item: Item,
  edits: readonly ItemEdit<Item>[],
  words: readonly string[],
): Item {
  const others: FieldEdit[] = []
  const texts = new Map<string, TextEdit[]>()
  for (const { before, after, memos } of edits) {
    const { found, left } = editOf(before, after)
    const names = Object.keys(left).filter(name => !memos.includes(name))
    others.push({ found: pickFields(found, names), left: pickFields(left, names) })
    for (const name of Object.keys(left).filter(one => memos.includes(one))) {
      const text: TextEdit = [String(found[name]), String(left[name])]
      texts.set(name, [...(texts.get(name) ?? []), text])
    }
  }

  const { updatedAt, isSecret } = edits.at(-1)!.after
  const memos = [...texts].map(([name, own]) => [
    name,
    mergeTexts(String(item[name as keyof Item]), own, isOneLine(name)),
  ])
  const next = applyEdit(item, joinEdits(others), updatedAt).copyWith(Object.fromEntries(memos))
  const hasWords = changedFields(item, next).some(name => words.includes(name))
  const isUnread = (name: string) => {
    const text = item[name as keyof Item]
    const isText = typeof text === 'string' && text !== ''
    return isText && edits.every(({ before }) => before[name as keyof Item] !== text)
  }
  const isRevealed = item.isSecret && !next.isSecret && words.some(isUnread)
  return (isSecret && hasWords) || isRevealed ? next.copyWith({ isSecret: true }) : next
}

/** Routine records and to-dos. Edits from several devices are merged. */
export abstract class ItemRepository<Item extends Edited> extends TwinRepository<Item> {
  private readonly edits: OptimisticEdits<KeptEdit>
  /** The fields that are hidden in secret items, except for the result. */
  private readonly words = this.table.Kind.privateProperties.filter(name => !TICK.includes(name))

  constructor(
    table: TwinTable<Item>,
    /** Creates an item whose document is missing. Without this function, it counts as deleted. */
    private readonly begin?: (seen: Item) => Item,
  ) {
    super(table)
    this.edits = new OptimisticEdits({
      name: this.label('edit'),
      ownerOf: ({ path }) => ownerOfPath(path),
      thingOf: ({ path }) => path,
      apply: edits => this.apply(edits),
      keepsRefused: true,
      leaveBehind: kept => {
        const { before, after } = this.read(kept)
        if (!changedFields(before, after).every(name => TICK.includes(name))) return undefined
        return { ...kept, before: this.blank(before), after: this.blank(after) }
      },
    })
  }

  /** Serializes an item without its text, which the cloud has anyway. */
  private blank(item: Item): string {
    return item.copyWith(Object.fromEntries(this.words.map(name => [name, undefined]))).serialize()
  }

  private applyEdits = (item: Item, edits: readonly ItemEdit<Item>[]): Item =>
    applyEdits(item, edits, this.words)

  /** Resolves to whether the cloud accepted the edit. */
  edit(before: Item, after: Item, memos: readonly string[]): Promise<boolean> {
    const { path } = this.references(after).closed
    // Must be later than the version that the person saw, even if its device had a fast clock.
    const updatedAt = new Date(Math.max(Date.now(), +before.updatedAt + 1))
    const edited = after.copyWith({ updatedAt })
    return this.edits.add({ path, before: before.serialize(), after: edited.serialize(), memos })
  }

  untilSent(): Promise<void> {
    return this.edits.untilStored()
  }

  private read({ before, after, memos }: KeptEdit): ItemEdit<Item> {
    const [seen, left] = [before, after].map(text => this.table.Kind.deserialize(text) as Item)
    return { before: seen!, after: left!, memos }
  }

  private readAll(kept: readonly Kept<KeptEdit>[]): Kept<ItemEdit<Item>>[] {
    return kept.map(({ edit, ...stamp }) => ({ ...stamp, edit: this.read(edit) }))
  }

  /** Unsent edits can also create items, or move them into or out of the query's range. */
  protected withWaiting(found: readonly Item[], isAsked: (item: Item) => boolean): Item[] {
    const edits = groupBy(this.edits.waiting, ({ edit }) => edit.path)
    if (edits.size === 0) return [...found]
    const pathOf = (item: Item) => this.references(item).closed.path
    const paths = new Set(found.map(pathOf))
    const others = [...edits].flatMap(([path, [first]]) =>
      paths.has(path) ? [] : [this.read(first!.edit).before],
    )
    return [...found, ...others]
      .map(item => withEdits(item, this.readAll(edits.get(pathOf(item)) ?? []), this.applyEdits))
      .filter(isAsked)
  }

  private async apply(kept: Kept<KeptEdit>[]) {
    const edits = this.readAll(kept)
    const closed = documentAt(kept[0]!.edit.path)
    const isThere = await rewrite(
      () => [closed],
      (transaction, found) => {
        const [stored] = readRecords<Item>(this.table.Kind, found, this.label('edit'))
        const held = stored ?? (found.length === 0 && this.begin?.(edits[0]!.edit.before))
        if (!held) return false
        const next = withEdits(held, edits, this.applyEdits)
        if (!stored) this.putBoth(transaction, next)
        else if (next !== stored)
          this.addFields(transaction, next, [...changedFields(stored, next), 'lastEdits'])
        return true
      },
    )
    return isThere ? [closed] : undefined
  }

  override bulkDelete(items: Item[]): Promise<void> {
    for (const item of items) this.edits.dropThing(this.references(item).closed.path)
    return super.bulkDelete(items)
  }
}
