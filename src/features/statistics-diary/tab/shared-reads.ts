/** Reads that all periods of a panel need alike, so that a step to another reads only its own days. */
export class SharedReads {
  private answers = new Map<string, Promise<unknown>>()

  /** A read that has failed is made anew. */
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
