import { safeParseJSON } from '#/domain/json'
import type { RecordKind } from '#/domain/record'
import { readCachedRecords } from '#/domain/record-lists'

/**
 * The texts under which workers keep the store's lists in the phone's key-value store: a JSON array
 * of the records' own texts, or a JSON object of such arrays.
 */
interface Cached {
  serialize(): string
}

type ListMap<Item> = Record<string, Item[]>

export const serializeList = (items: readonly Cached[]): string =>
  JSON.stringify(items.map(item => item.serialize()))

export const deserializeList = <Item>(recordClass: RecordKind<Item>, text: string): Item[] =>
  readCachedRecords(recordClass, (safeParseJSON(text) ?? []) as string[])

export const serializeListMap = (lists: ListMap<Cached>): string =>
  JSON.stringify(
    Object.fromEntries(
      Object.entries(lists).map(([id, items]) => [id, items.map(item => item.serialize())]),
    ),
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
