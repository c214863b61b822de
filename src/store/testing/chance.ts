export type Chance = <Item>(items: readonly Item[]) => Item

/** A random choice that is the same for the same seed. */
export function createChance(seed: number): Chance {
  let state = seed * 7_919
  return items => {
    state = (state * 1_103_515_245 + 12_345) % 2 ** 31
    return items[Math.floor((state / 2 ** 31) * items.length)]!
  }
}
