import { type Answer, areConfirmed } from '#/data/answers'

/**
 * Caches the data that all periods of a panel share, so that opening another period only loads the
 * data of its days.
 */
export class SharedReads {
  private answers = new Map<string, Promise<Answer<unknown>>>()

  /** A failed read is retried on the next call. */
  once<Item>(name: string, read: () => Promise<Answer<Item>>): Promise<Answer<Item>> {
    if (this.answers.has(name)) return this.answers.get(name) as Promise<Answer<Item>>
    const answer = read()
    this.answers.set(name, answer)
    answer.catch(() => this.answers.delete(name))
    return answer
  }

  async areConfirmed(): Promise<boolean> {
    return areConfirmed(await Promise.all(this.answers.values()))
  }

  forget(): void {
    this.answers.clear()
  }
}
