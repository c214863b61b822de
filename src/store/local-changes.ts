import type { Answer } from '#/data/answers'

/**
 * Which held items were changed here while the cloud was being asked for them. Its answer can be
 * older than that, and must not bring back what a tap has replaced or removed.
 */
export class LocalChanges<Item> {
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
   * what it was asked for.
   */
  merge(held: readonly Item[], answer: Answer<Item>, isAskedFor: (item: Item) => boolean): Item[] {
    const answered = new Set(answer.map(this.keyOf))
    const isKept = (item: Item) => {
      const key = this.keyOf(item)
      return this.keys.has(key) || !(answered.has(key) || (answer.isConfirmed && isAskedFor(item)))
    }
    return [...held.filter(isKept), ...answer.filter(item => !this.keys.has(this.keyOf(item)))]
  }
}
