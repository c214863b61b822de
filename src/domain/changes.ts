/** Finds the fields that an action changed. Only these are written: the others can be stale. */
import equal from 'fast-deep-equal'
import type { StoredValues } from './record'

interface Stored {
  data(): StoredValues
}

/** Not compared, because people do not edit these fields. */
const NO_CONTENT = ['updatedAt', 'lastEdits']

export function changedFields(before: Stored, after: Stored): string[] {
  const [old, now] = [before.data(), after.data()]
  return Object.keys(now).filter(name => !NO_CONTENT.includes(name) && !equal(old[name], now[name]))
}

export const pickFields = (values: object, names: readonly string[]): StoredValues =>
  Object.fromEntries(Object.entries(values).filter(([name]) => names.includes(name)))

/** Applies an action's changes to `current`, which can differ from `before`. */
export const applyChanges = <Item extends Stored & { copyWith(changes: object): Item }>(
  current: Item,
  before: Item,
  after: Item,
): Item => current.copyWith(pickFields(after, [...changedFields(before, after), 'updatedAt']))

/** The values of the changed fields before and after the edit. */
export interface FieldEdit {
  found: StoredValues
  left: StoredValues
}

/** Joins several edits. Changes that were undone are left out. */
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

/** Applies an edit that can arrive late. If a field was changed twice, the later change wins. */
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
