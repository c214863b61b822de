import { logger } from 'firebase-functions/logger'

/**
 * Runs `work` for all items with limited concurrency. Failed items are logged and left out, so that
 * one damaged account does not stop the others.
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
        logger.error('One of many is left out:', error)
        failures += 1
      }
    }
  }
  await Promise.all(Array.from({ length: most }, workOn))
  return { results: results.flat(), failures }
}
