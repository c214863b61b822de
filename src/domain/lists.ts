/** Consecutive pieces of that size; the last may be shorter. */
export const chunkArray = <Item>(list: readonly Item[], size: number): Item[][] =>
  Array.from({ length: Math.ceil(list.length / size) }, (_, index) =>
    list.slice(index * size, (index + 1) * size),
  )

export function groupBy<Item>(
  list: readonly Item[],
  keyOf: (item: Item) => string,
): Map<string, Item[]> {
  const groups = new Map<string, Item[]>()
  for (const item of list) {
    const group = groups.get(keyOf(item))
    if (group) group.push(item)
    else groups.set(keyOf(item), [item])
  }
  return groups
}

const isPlainObject = (value: unknown): value is Record<string, unknown> =>
  value !== null &&
  typeof value === 'object' &&
  [Object.prototype, null].includes(Object.getPrototypeOf(value))

/**
 * What a partial update sends: the changes without their empty values, so that a null never clears
 * a field. Dates and the database's own markers pass as they are; its client stores dates itself.
 */
export function withoutEmptyValues<Value>(value: Value): Value {
  if (Array.isArray(value)) return value.map(withoutEmptyValues) as Value
  if (!isPlainObject(value)) return value
  return Object.fromEntries(
    Object.entries(value)
      .filter(([, item]) => item != null)
      .map(([name, item]) => [name, withoutEmptyValues(item)]),
  ) as Value
}
