/**
 * Makes handlings that read and then write the same thing follow one another, in the order of their
 * actions. The first runs at once; those of other things do not wait for it.
 */
export function createTurns() {
  const lastTurns = new Map<string, Promise<void>>()

  return function* inTurn(thing: string, handling: () => Generator<unknown, void, unknown>) {
    const previous = lastTurns.get(thing)
    let end = () => {}
    const turn = new Promise<void>(resolve => {
      end = resolve
    })
    lastTurns.set(thing, turn)
    try {
      if (previous) yield previous
      yield* handling()
    } finally {
      if (lastTurns.get(thing) === turn) lastTurns.delete(thing)
      end()
    }
  }
}
