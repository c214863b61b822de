/** Adds or removes a number in a sorted list. The last number cannot be removed. */
export function toggleNumber(chosen: readonly number[], number: number): number[] {
  if (!chosen.includes(number)) return [...chosen, number].sort((a, b) => a - b)
  return chosen.length === 1 ? [...chosen] : chosen.filter(other => other !== number)
}
