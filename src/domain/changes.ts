/** What an action changed of a record: all that a write may carry of a copy that can be old. */
import equal from 'fast-deep-equal'
import type { StoredValues } from './record'

interface Stored {
  data(): StoredValues
}

/** What a write of single fields leaves to whoever made the document what it is. */
const NO_CONTENT = ['updatedAt', 'lastEdits']

/** The names of the fields that differ. */
export function changedFields(before: Stored, after: Stored): string[] {
  const [old, now] = [before.data(), after.data()]
  return Object.keys(now).filter(name => !NO_CONTENT.includes(name) && !equal(old[name], now[name]))
}

export const pickFields = (values: object, names: readonly string[]): StoredValues =>
  Object.fromEntries(Object.entries(values).filter(([name]) => names.includes(name)))

/** The current copy with what an action changed of another, perhaps older one. */
export const applyChanges = <Item extends Stored & { copyWith(changes: object): Item }>(
  current: Item,
  before: Item,
  after: Item,
): Item => current.copyWith(pickFields(after, [...changedFields(before, after), 'updatedAt']))

/** What a person did to some fields: as they found them, and as they left them. */
export interface FieldEdit {
  found: StoredValues
  left: StoredValues
}

/** Several edits as one. What they have changed there and back was never changed. */
export function joinEdits(edits: readonly FieldEdit[]): FieldEdit {
  const found: StoredValues = Object.assign({}, ...edits.map(edit => edit.found).reverse())
  const left: StoredValues = Object.assign({}, ...edits.map(edit => edit.left))
  const changed = Object.keys(left).filter(name => !equal(found[name], left[name]))
  return { found: pickFields(found, changed), left: pickFields(left, changed) }
}

export function editOf(before: Stored, after: Stored): FieldEdit {
  const names = changedFields(before, after)
  return { found: pickFields(before, names), left: pickFields(after, names) }
}

interface Edited {
  readonly updatedAt: Date
  copyWith(changes: object): this
}

/** The thing with an edit that can arrive late: of two changes of one field the later one holds. */
export function applyEdit<Item extends Edited>(
  item: Item,
  { found, left }: FieldEdit,
  updatedAt: Date,
): Item {
  const isOverruled = (name: string) =>
    item.updatedAt > updatedAt && !equal(item[name as keyof Item], found[name])
  const held = Object.keys(left).filter(name => !isOverruled(name))
  return item.copyWith({
    ...pickFields(left, held),
    updatedAt: item.updatedAt > updatedAt ? item.updatedAt : updatedAt,
  })
}
