import { withTimeout } from '#/domain/wait'

/** No function runs longer (`setup.ts`). */
const LONGEST_TURN = 540_000

const turns = new Map<string, Promise<unknown>>()

/**
 * What a person asks for many times at once is done one after the other: the first finds the work, the
 * others what is left of it. Each process keeps an order of its own, so that none waits for one that has
 * ended.
 */
export async function inTurn<Result>(name: string, work: () => Promise<Result>): Promise<Result> {
  const turn = Promise.allSettled([turns.get(name)]).then(() => withTimeout(LONGEST_TURN, work()))
  turns.set(name, turn)
  try {
    return await turn
  } finally {
    if (turns.get(name) === turn) turns.delete(name)
  }
}

/**
 * Works through the items with only so many under way, which bounds the memory. An item that fails
 * is logged and left out: one damaged account must not cost the others their turn.
 */
export async function mapAtOnce<Item, Result>(
  items: readonly Item[],
  most: number,
  work: (item: Item) => Promise<Result>,
): Promise<{ results: Result[]; failures: number }> {
  const results: Result[][] = []
  const waiting = items.entries()
  let failures = 0
  const workOn = async () => {
    for (const [index, item] of waiting) {
      try {
        results[index] = [await work(item)]
      } catch (error) {
        console.error('One of many is left out:', error)
        failures += 1
      }
    }
  }
  await Promise.all(Array.from({ length: most }, workOn))
  return { results: results.flat(), failures }
}
