/**
 * An edited text, as it is brought into the stored one. Where two phones wrote something, both texts
 * stay. Done twice, it changes nothing more.
 */
export function mergeTexts(stored: string, before: string, after: string): string {
  if (before === after || stored === after) return stored
  if (stored === before || stored === '') return after
  if (after.includes(before) && stored.includes(after)) return stored
  if (before !== '' && stored.includes(before)) return stored.replace(before, () => after)
  if (after.includes(stored)) return after
  return stored.includes(after) ? stored : `${stored}\n${after}`
}
