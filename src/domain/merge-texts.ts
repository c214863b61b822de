import { diffIndices, LCS } from 'node-diff3'

export type TextEdit = readonly [before: string, after: string]

/** Separates two texts that are both kept. A single-line field cannot contain a line break. */
const separatorOf = (isOneLine: boolean): string => (isOneLine ? ' / ' : '\n')

/** Applies an edit, line by line, to a text that somebody else can have changed as well. */
function merge(stored: string, [before, after]: TextEdit, separator: string): string {
  if (stored === after) return stored
  const [theirs, old, mine] = [stored, before, after].map(text =>
    text === '' ? [] : text.split(separator),
  ) as [string[], string[], string[]]
  // Where each stored line was in the old text, or -1 if somebody else has written it.
  const lines = theirs.map(line => ({ line, place: -1 }))
  for (let match = LCS(theirs, old); match.chain; match = match.chain)
    lines[match.buffer1index]!.place = match.buffer2index

  for (const {
    buffer1: [start, length],
    buffer2Content: written,
  } of diffIndices(old, mine)) {
    const isReplaced = ({ place }: { place: number }) => place >= start && place < start + length
    const following = lines.findIndex(({ place }) => place >= start)
    const index = following === -1 ? lines.length : following
    const left = lines.splice(index).filter(line => !isReplaced(line))
    lines.push(...written.map(line => ({ line, place: -1 })), ...left)
  }
  return lines.map(({ line }) => line).join(separator)
}

/** Joins consecutive edits, so that a typo that was corrected later does not stay. */
function joinSuccessive(edits: readonly TextEdit[]): TextEdit[] {
  const joined: TextEdit[] = []
  for (const [before, after] of edits) {
    const last = joined.at(-1)
    if (last?.[1] === before) joined.splice(-1, 1, [last[0], after])
    else joined.push([before, after])
  }
  return joined
}

/**
 * Applies the edits of one device. Text that another device has added since stays, and comes first
 * where both have changed a line.
 */
export const mergeTexts = (stored: string, edits: readonly TextEdit[], isOneLine = false): string =>
  joinSuccessive(edits).reduce((text, edit) => merge(text, edit, separatorOf(isOneLine)), stored)

/** Only the words that the edit added, for when the text from before the edit is gone. */
export function pickNewWords([before, after]: TextEdit): string {
  if (before === '') return after
  const [old, mine] = [before, after].map(text => text.split(/(\s+)/)) as [string[], string[]]
  return diffIndices(old, mine)
    .map(({ buffer2Content }) => buffer2Content.join('').trim())
    .filter(Boolean)
    .join(' ')
}
