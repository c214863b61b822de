import { safeParseJSON } from '#/domain/json'
import type { RecordKind } from '#/domain/record'
import { readCachedRecords } from '#/domain/routines/record-lists'

/**
 * The texts under which workers keep the store's lists in the phone's key-value store: a JSON array
 * of the records' own texts, or a JSON object of such arrays.
 */
interface Cached {
  serialize(): string
}

type ListMap<Item> = Record<string, Item[]>

/** Records never change, and after a tap all but one of a list are the same as before. */
const texts = new WeakMap<Cached, string>()

function textOf(item: Cached): string {
  const text = texts.get(item) ?? item.serialize()
  texts.set(item, text)
  return text
}

export const textsOf = (items: readonly Cached[]): string[] => items.map(textOf)

export const serializeList = (items: readonly Cached[]): string => JSON.stringify(textsOf(items))

export const deserializeList = <Item>(recordClass: RecordKind<Item>, text: string): Item[] =>
  readCachedRecords(recordClass, (safeParseJSON(text) ?? []) as string[])

export const serializeListMap = (lists: ListMap<Cached>): string =>
  JSON.stringify(
    Object.fromEntries(Object.entries(lists).map(([id, items]) => [id, textsOf(items)])),
  )

export const deserializeListMap = <Item>(
  recordClass: RecordKind<Item>,
  text: string,
): ListMap<Item> =>
  Object.fromEntries(
    Object.entries((safeParseJSON(text) ?? {}) as ListMap<string>).map(([id, items]) => [
      id,
      readCachedRecords(recordClass, items),
    ]),
  )
