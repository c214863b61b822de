/**
 * What was changed here while the cloud was being asked for a list. The answer can be older than
 * that, and must not bring back what a tap has replaced or removed.
 */
export class LocalChanges<Item> {
  private readonly itemsByKey = new Map<string, readonly Item[]>()

  constructor(private readonly keyOf: (item: Item) => string) {}

  loadBegins(): void {
    this.itemsByKey.clear()
  }

  /** All items that now go by the key; none when they were removed. */
  note(key: string, items: readonly Item[]): void {
    this.itemsByKey.set(key, items)
  }

  over(answer: readonly Item[]): Item[] {
    return [
      ...answer.filter(item => !this.itemsByKey.has(this.keyOf(item))),
      ...[...this.itemsByKey.values()].flat(),
    ]
  }
}
