import { safeParseJSON } from '#/domain/json'
import type { RecordKind } from '#/domain/record'
import { readCachedRecords } from '#/domain/routines/record-lists'

/** Lists are cached as a JSON array of serialized records, or as a JSON object of such arrays. */
interface Cached {
  serialize(): string
}

type ListMap<Item> = Record<string, Item[]>

/** Records are immutable, and a tap replaces only one in a list. The other texts are reused. */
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
