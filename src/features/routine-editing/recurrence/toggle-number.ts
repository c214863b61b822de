/** Takes a number into the list or out of it; the last one stays. The list is in rising order. */
export function toggleNumber(chosen: readonly number[], number: number): number[] {
  if (!chosen.includes(number)) return [...chosen, number].sort((a, b) => a - b)
  return chosen.length === 1 ? [...chosen] : chosen.filter(other => other !== number)
}
