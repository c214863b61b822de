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

/** An item as the person found it, and as they left it. */
interface ItemEdit<Item> {
  before: Item
  after: Item
  /** The fields that carry memos: where two phones wrote one, both texts stay. */
  memos: readonly string[]
}

/** With cache texts for the items. */
interface KeptEdit extends ItemEdit<string> {
  /** The private document. */
  path: string
}

/** All that a tap changes. */
const TICK = ['status', 'isSuccessOrRestAppliedInAchievement']

interface Edited extends SecretRecord {
  readonly updatedAt: Date
  serialize(): string
}

/**
 * The item with what a person did to it here: each field goes from what they found to what they left,
 * whatever it was in between. Where another phone has changed it too, the later one holds; but what was
 * written in secret stays so.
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
  return isSecret && hasWords ? next.copyWith({ isSecret }) : next
}

/** Days and todos: what a person does to them on several phones adds up. */
export abstract class ItemRepository<Item extends Edited> extends TwinRepository<Item> {
  private readonly edits: OptimisticEdits<KeptEdit>
  /** What secrecy hides, beside the result. */
  private readonly words = this.table.Kind.privateProperties.filter(name => !TICK.includes(name))

  constructor(
    table: TwinTable<Item>,
    /** For items that stand before they are stored. Any other one that is not was deleted. */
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

  /** The cache text without the words, which the cloud has. */
  private blank(item: Item): string {
    return item.copyWith(Object.fromEntries(this.words.map(name => [name, undefined]))).serialize()
  }

  private applyEdits = (item: Item, edits: readonly ItemEdit<Item>[]): Item =>
    applyEdits(item, edits, this.words)

  /** Tells whether the cloud has taken it. */
  edit(before: Item, after: Item, memos: readonly string[]): Promise<boolean> {
    const { path } = this.references(after).closed
    // Later than what the person has seen, whatever the clock of the phone that made it.
    const updatedAt = new Date(Math.max(Date.now(), +before.updatedAt + 1))
    const edited = after.copyWith({ updatedAt })
    return this.edits.add({ path, before: before.serialize(), after: edited.serialize(), memos })
  }

  /** Resolves when the cloud has all that was done here. */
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

  /** The items with the edits that are still to be sent, which also make or move some. */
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
