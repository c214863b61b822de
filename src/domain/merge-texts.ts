const isInWord = (text: string): boolean => /[\p{L}\p{M}\p{N}]/u.test(text)

/** Where a text stands in another one, with no word cut, at the beginning or end of a line; or -1. */
function findWhole(text: string, part: string): number {
  for (let start = text.indexOf(part); start >= 0; start = text.indexOf(part, start + 1)) {
    const [before, after] = [text.charAt(start - 1), text.charAt(start + part.length)]
    const isAtEdge = [before, after].some(next => next === '' || next === '\n')
    if (isAtEdge && !isInWord(before) && !isInWord(after)) return start
  }
  return -1
}

const has = (text: string, part: string): boolean => part === '' || findWhole(text, part) >= 0

/**
 * An edited text, as it is brought into the stored one. Where two phones wrote something, both texts
 * stay. Done twice, it changes nothing more.
 */
export function mergeTexts(stored: string, before: string, after: string): string {
  if (before === after || stored === after) return stored
  if (stored === before || stored === '') return after
  if (has(after, before) && has(stored, after)) return stored
  const start = before === '' ? -1 : findWhole(stored, before)
  if (start >= 0) return stored.slice(0, start) + after + stored.slice(start + before.length)
  if (has(after, stored)) return after
  return has(stored, after) ? stored : `${stored}\n${after}`
}
