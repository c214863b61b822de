/**
 * Caches the data that all periods of a panel share, so that opening another period only loads the
 * data of its days.
 */
export class SharedReads {
  private answers = new Map<string, Promise<unknown>>()

  /** A failed read is retried on the next call. */
  once<Value>(name: string, read: () => Promise<Value>): Promise<Value> {
    if (this.answers.has(name)) return this.answers.get(name) as Promise<Value>
    const answer = read()
    this.answers.set(name, answer)
    answer.catch(() => this.answers.delete(name))
    return answer
  }

  forget(): void {
    this.answers.clear()
  }
}
