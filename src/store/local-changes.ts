import type { Answer } from '#/data/answers'

/**
 * Which held items were changed here while the cloud was being asked for them. Its answer can be
 * older than that, and must not bring back what a tap has replaced or removed.
 */
export class LocalChanges<Item extends { readonly updatedAt: Date }> {
  private readonly keys = new Set<string>()

  constructor(private readonly keyOf: (item: Item) => string) {}

  loadBegins(): void {
    this.keys.clear()
  }

  /** From now on the held items of this key are the newest, or its absence is. */
  note(key: string): void {
    this.keys.add(key)
  }

  /**
   * What is to be held after an answer. Only the cloud can tell that something is gone, and only of
   * what it was asked for. The phone's copies may be older than what is held.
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

  /** When something of each key was last changed. */
  private timesOf(items: readonly Item[]): Map<string, number> {
    const times = new Map<string, number>()
    for (const item of items) {
      const key = this.keyOf(item)
      times.set(key, Math.max(times.get(key) ?? 0, +item.updatedAt))
    }
    return times
  }
}
