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
