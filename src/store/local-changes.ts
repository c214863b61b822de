import type { Answer } from '#/data/answers'

/**
 * Remembers which items changed on this device during a load. The cloud's answer may be older than
 * these changes and must not undo them.
 */
export class LocalChanges<Item extends { readonly updatedAt: Date }> {
  private readonly keys = new Set<string>()

  constructor(private readonly keyOf: (item: Item) => string) {}

  loadBegins(): void {
    this.keys.clear()
  }

  /**
   * Call this when items with this key change or disappear on this device. The running load then
   * skips them.
   */
  note(key: string): void {
    this.keys.add(key)
  }

  /**
   * Merges an answer into the items in the store. An item is removed only if the cloud was asked
   * for it and no longer has it. Answers from the local cache may be older than the store.
   */
  merge(held: readonly Item[], answer: Answer<Item>, isAskedFor: (item: Item) => boolean): Item[] {
    const answered = this.timesOf(answer)
    const known = this.timesOf(answer.isConfirmed ? [] : held)
    const isNewest = (item: Item) => {
      const key = this.keyOf(item)
      return this.keys.has(key) || (known.get(key) ?? -1) >= (answered.get(key) ?? 0)
    }
    const isKept = (item: Item) =>
      isNewest(item) ||
      !(answered.has(this.keyOf(item)) || (answer.isConfirmed && isAskedFor(item)))
    return [...held.filter(isKept), ...answer.filter(item => !isNewest(item))]
  }

  /** The time of the latest change per key. */
  private timesOf(items: readonly Item[]): Map<string, number> {
    const times = new Map<string, number>()
    for (const item of items) {
      const key = this.keyOf(item)
      times.set(key, Math.max(times.get(key) ?? 0, +item.updatedAt))
    }
    return times
  }
}
