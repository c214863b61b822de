import { changedFields, pickFields } from '#/domain/changes'
import { withEdits } from '#/domain/last-edits'
import { groupBy } from '#/domain/lists'
import { applyWithMemos } from '#/domain/memo-fields'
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

interface Edited extends SecretRecord {
  readonly updatedAt: Date
  serialize(): string
}

/** What two phones have both changed is as the later one says. */
function applyEdit<Item extends Edited>(
  item: Item,
  { before, after, memos }: ItemEdit<Item>,
): Item {
  const isElsewhere = new Set(changedFields(before, item).filter(name => !memos.includes(name)))
  const overruled =
    item.updatedAt > after.updatedAt
      ? changedFields(before, after).filter(name => isElsewhere.has(name))
      : []
  const found = before.copyWith(pickFields(after, overruled))
  const next = applyWithMemos(item, found, after, memos)
  return item.updatedAt > after.updatedAt ? next.copyWith({ updatedAt: item.updatedAt }) : next
}

/** An edit that goes on from the one before is one with it, so what was taken back was never done. */
function applyEdits<Item extends Edited>(item: Item, edits: readonly ItemEdit<Item>[]): Item {
  const joined: ItemEdit<Item>[] = []
  for (const { before, after, memos } of edits) {
    const last = joined.at(-1)
    if (last && changedFields(last.after, before).length === 0)
      joined.splice(-1, 1, { before: last.before, after, memos })
    else joined.push({ before, after, memos })
  }
  return joined.reduce<Item>(applyEdit, item)
}

/** Days and todos: what a person does to them on several phones adds up. */
export abstract class ItemRepository<Item extends Edited> extends TwinRepository<Item> {
  private readonly edits: OptimisticEdits<KeptEdit>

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
      isLight: edit => !this.hasMemo(edit),
    })
  }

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
    return this.edits.send()
  }

  private hasMemo({ memos, ...texts }: KeptEdit): boolean {
    const [before, after] = [texts.before, texts.after].map(text =>
      this.table.Kind.deserialize(text),
    )
    return changedFields(before as Item, after as Item).some(name => memos.includes(name))
  }

  private read = ({ edit, ...stamp }: Kept<KeptEdit>): Kept<ItemEdit<Item>> => {
    const [before, after] = [edit.before, edit.after].map(
      text => this.table.Kind.deserialize(text) as Item,
    ) as [Item, Item]
    return { ...stamp, edit: { before, after, memos: edit.memos } }
  }

  /** The items with the edits that are still to be sent, which also make or move some. */
  protected withWaiting(found: readonly Item[], isAsked: (item: Item) => boolean): Item[] {
    const edits = groupBy(this.edits.waiting, ({ edit }) => edit.path)
    if (edits.size === 0) return [...found]
    const pathOf = (item: Item) => this.references(item).closed.path
    const paths = new Set(found.map(pathOf))
    const others = [...edits].flatMap(([path, [first]]) =>
      paths.has(path) ? [] : [this.read(first!).edit.before],
    )
    return [...found, ...others]
      .map(item => withEdits(item, (edits.get(pathOf(item)) ?? []).map(this.read), applyEdits))
      .filter(isAsked)
  }

  private async apply(kept: Kept<KeptEdit>[]) {
    const edits = kept.map(this.read)
    const closed = documentAt(kept[0]!.edit.path)
    const isThere = await rewrite(
      () => [closed],
      (transaction, found) => {
        const [stored] = readRecords<Item>(this.table.Kind, found, this.label('edit'))
        const held = stored ?? (found.length === 0 && this.begin?.(edits[0]!.edit.before))
        if (!held) return false
        const next = withEdits(held, edits, applyEdits)
        if (!stored) this.putBoth(transaction, next)
        else if (next !== stored)
          this.addFields(transaction, next, [...changedFields(stored, next), 'lastEdits'], 'update')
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
